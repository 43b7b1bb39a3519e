/*
 * Tests how drawers register themselves in a shared atom, how they close, and how their layout
 * props combine. The atom is read from jotai's default store, which the drawers also use here
 * because no provider is rendered around them. That store outlives a single test, so the expected
 * counts only hold if no drawer from an earlier test is still mounted.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { getDefaultStore } from "jotai"
import { expect, test, vi } from "vitest"
import { openDrawersAtom } from "@/core/state/open-drawers"
import { Drawer } from "@/ui/overlays/drawer"

const user = userEvent.setup()
const countOpenDrawers = () => getDefaultStore().get(openDrawersAtom).length

test("`openDrawersAtom` contains a drawer only while it's open and mounted", () => {
    const page = (first: boolean, second: boolean, isSecondThere = true) => (
        <>
            <Drawer open={first} />
            {isSecondThere && <Drawer open={second} />}
        </>
    )
    const { rerender } = render(page(true, true))
    // Skips the first id, so that the next step can tell which of the two drawers has left the
    // list.
    const [, secondId] = getDefaultStore().get(openDrawersAtom)
    expect(countOpenDrawers()).toBe(2)
    rerender(page(false, true))
    expect(getDefaultStore().get(openDrawersAtom)).toEqual([secondId])
    // The second drawer is still open when it's removed, so here only the unmounting can take it
    // off the list.
    rerender(page(false, true, false))
    expect(countOpenDrawers()).toBe(0)
})

test("a drawer stays open if its caller ignores `onOpenChange`", async () => {
    const onOpenChange = vi.fn()
    render(<Drawer open onOpenChange={onOpenChange} />)
    await user.keyboard("{Escape}")
    // Escape only asks the caller to close. `open` stays true, so the drawer must remain both
    // visible and registered.
    expect(onOpenChange.mock.calls).toEqual([[false]])
    expect(screen.getByRole("dialog", { name: "Drawer" })).toBeTruthy()
    expect(countOpenDrawers()).toBe(1)
})

test.each([
    { isPrevented: false, isOpen: false },
    { isPrevented: true, isOpen: true },
])("`onInteractOutside` can keep a non-modal drawer open: $isOpen", async ({ isPrevented, isOpen }) => {
    const onClick = vi.fn()
    // Returns false without touching the event in the first case, and prevents its default in the
    // second.
    const onInteractOutside = vi.fn((event: Event) => isPrevented && event.preventDefault())
    render(
        <>
            <button type="button" onClick={onClick}>
                Behind
            </button>
            <Drawer defaultOpen allowOutsideInteraction onInteractOutside={onInteractOutside} />
        </>,
    )
    await user.click(screen.getByText("Behind"))
    // The click reaches the button in both cases. Preventing the event keeps the drawer open, but
    // doesn't block the page behind it.
    expect(onClick).toHaveBeenCalledOnce()
    expect(onInteractOutside).toHaveBeenCalled()
    expect(screen.queryByRole("dialog") !== null).toBe(isOpen)
})

test("`borderToBorder` overrides `side` and the floating layout", () => {
    render(<Drawer open side="left" borderToBorder data-reader="true" />)
    const panel = screen.getByRole("dialog")
    expect(panel.dataset.reader).toBe("true")
    // With `side="left"` alone, the drawer wouldn't be expected to come from the bottom, so this
    // class shows which prop wins.
    expect(panel.className).toContain("slide-in-from-bottom")
    expect(panel.className).not.toContain("rounded")
    expect(panel.style.marginTop).toBe("")
})
