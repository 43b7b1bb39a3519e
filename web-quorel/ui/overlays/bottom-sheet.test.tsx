/*
 * Renders a modal and a non-modal sheet and checks focus, overlay classes and closing through the
 * DOM. The theme settings reach the sheet through jotai's default store, which outlives a test, so
 * the status is cleared after each one.
 */
import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { getDefaultStore } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { serverStatusAtom } from "@/core/state/server-status"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"

const user = userEvent.setup()

afterEach(() => getDefaultStore().set(serverStatusAtom, undefined))

test("an open sheet has the focus, and its overlay blurs the page if the theme settings allow it", () => {
    render(
        <BottomSheet open>
            <BottomSheetContent overlayClass="overlay">Files</BottomSheetContent>
        </BottomSheet>,
    )
    const overlay = document.querySelector(".overlay") as Element
    // The sheet has no title, so its visually hidden fallback name is what the query finds.
    const sheet = screen.getByRole("dialog", { name: "Drawer" })
    expect(sheet.textContent).toContain("Files")
    expect(document.activeElement).toBe(sheet)
    expect(overlay.className).toContain("bg-black/80")
    // `act` flushes the re-render before the next line reads the class, which goes from
    // "bg-black/80" to "bg-gray-950/70 backdrop-blur-sm".
    act(() => getDefaultStore().set(serverStatusAtom, { themeSettings: { enableBlurringEffects: true } }))
    expect(overlay.className).toContain("backdrop-blur")
})

test("a non-modal sheet leaves the page usable and closes with Escape", async () => {
    const onClick = vi.fn()
    const onOpenChange = vi.fn()
    render(
        <>
            <button type="button" onClick={onClick}>
                Behind
            </button>
            <BottomSheet defaultOpen modal={false} onOpenChange={onOpenChange}>
                <BottomSheetContent title="Tray">Panel</BottomSheetContent>
            </BottomSheet>
        </>,
    )
    // This press lands outside the panel. The button must receive it, and the sheet must still be
    // open afterwards.
    await user.click(screen.getByRole("button", { name: "Behind" }))
    expect(onClick).toHaveBeenCalledOnce()
    const sheet = screen.getByRole("dialog", { name: "Tray" })
    expect(sheet.dataset.state).toBe("open")
    await user.keyboard("{Escape}")
    // Exactly one call: the click outside must not have reported a change.
    expect(onOpenChange.mock.calls).toEqual([[false]])
    expect(sheet.dataset.state).toBe("closed")
})
