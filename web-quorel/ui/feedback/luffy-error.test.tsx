/*
 * Checks which action the Retry button takes, and that the button is absent when there is none to
 * take.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { LuffyError } from "./luffy-error"

test("Retry calls `reset` if it's set, and otherwise reloads the page", async () => {
    const reload = vi.spyOn(window.location, "reload").mockReturnValue()
    const reset = vi.fn()
    const { rerender } = render(<LuffyError reset={reset} showRefreshButton />)
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    // Expects no arguments, so the click event must not be passed on to `reset`.
    expect(reset).toHaveBeenCalledExactlyOnceWith()
    expect(reload).not.toHaveBeenCalled()

    rerender(<LuffyError showRefreshButton />)
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    // The count includes the first click, so this also confirms that only the second one reloaded
    // the page.
    expect(reload).toHaveBeenCalledOnce()

    rerender(<LuffyError title="" />)
    expect(screen.queryByRole("button")).toBeNull()
    expect(screen.queryByRole("heading")).toBeNull()
})
