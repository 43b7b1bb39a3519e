/*
 * Locks and unlocks a fieldset around one input, and checks the input's text, a page shortcut and
 * the focus at each stage.
 */
import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { bindKey } from "@/core/browser/key-bindings"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"

test("typing in locked fields changes nothing and triggers no shortcuts, and unlocking them restores the focus", async () => {
    const shortcut = vi.fn()
    const unbind = bindKey("s", shortcut)
    const form = (isLocked: boolean) => (
        <LockableFieldset isLocked={isLocked}>
            <input aria-label="Name" />
        </LockableFieldset>
    )
    const { rerender } = render(form(false))
    const name = screen.getByRole<HTMLInputElement>("textbox")
    await userEvent.type(name, "a")
    rerender(form(true))
    // Browsers blur a field when it becomes disabled, but happy-dom doesn't.
    name.blur()
    // The focus has left the input, so this key goes to the page, where it would trigger the
    // shortcut.
    await userEvent.keyboard("s")
    await userEvent.type(name, "b")
    expect([name.value, shortcut.mock.calls]).toEqual(["a", []])

    rerender(form(false))
    await waitFor(() => expect(document.activeElement).toBe(name))
    await userEvent.keyboard("c")
    // "b" was typed while locked and is missing. "c" arrives without a click because the focus has
    // returned.
    expect(name.value).toBe("ac")
    // Remove the binding, so that it doesn't outlive this test.
    unbind()
})
