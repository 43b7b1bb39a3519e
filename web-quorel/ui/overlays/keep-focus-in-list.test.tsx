/*
 * Tests that deleting rows from a list with the keyboard never strands the focus. Each row asks
 * for confirmation in a dialog, and the row disappears either at once or long after the dialog has
 * closed. The list shares its removal function through a module variable, so a test can remove a
 * row itself.
 */
import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { expect, test } from "vitest"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"

/**
 * `List` replaces this on each render, so it works only after a list has been rendered.
 */
let remove = (_name: string): void => {}

function Row({ name, isAnsweredLate }: { name: string; isAnsweredLate: boolean }) {
    // If answered late, this confirms without removing anything, and the test calls `remove`
    // afterwards.
    const question = useConfirmationDialog({ onConfirm: () => isAnsweredLate || remove(name) })
    return (
        <li>
            <button type="button" onClick={question.open}>
                {name}
            </button>
            <ConfirmationDialog {...question} />
        </li>
    )
}

function List({ isAnsweredLate }: { isAnsweredLate: boolean }) {
    const [names, setNames] = useState(["a", "b", "c"])
    remove = (removed) => setNames((held) => held.filter((name) => name !== removed))
    return (
        <section ref={keepFocusInList}>
            <button type="button">Add</button>
            {names.length > 0 ? (
                <ul>
                    {names.map((name) => (
                        <Row key={name} name={name} isAnsweredLate={isAnsweredLate} />
                    ))}
                </ul>
            ) : (
                <p>Nothing</p>
            )}
        </section>
    )
}

test.each([false, true])(
    "moves the focus to another row when the focused row is removed (long after the confirmation: %s)",
    async (isAnsweredLate) => {
        render(<List isAnsweredLate={isAnsweredLate} />)
        const user = userEvent.setup()
        act(() => screen.getByText("b").focus())
        // "b" has a next row, "c". After that, "c" is last, so the focus goes back to "a".
        // Removing "a" replaces the whole `ul` with a paragraph, so no row is left and the first
        // control of the section, "Add", gets the focus.
        for (const [removed, next] of [
            ["b", "c"],
            ["c", "a"],
            ["a", "Add"],
        ] as const) {
            await user.keyboard("{Enter}")
            act(() => screen.getByRole("button", { name: "Confirm" }).focus())
            await user.keyboard("{Enter}")
            if (isAnsweredLate) {
                // The closed dialog first returns the focus to the row, which still exists. Only
                // then is it removed.
                await expect.poll(() => document.activeElement?.textContent).toBe(removed)
                act(() => remove(removed))
            }
            await expect.poll(() => document.activeElement?.textContent).toBe(next)
        }
    },
)

test("leaves the focus alone if it has moved to another row before the removal", async () => {
    render(<List isAnsweredLate />)
    act(() => screen.getByText("b").focus())
    act(() => screen.getByText("a").focus())
    act(() => remove("b"))
    // Gives the mutation observer time to react, as the check would otherwise pass before it had
    // run.
    await new Promise((resolve) => setTimeout(resolve))
    expect(document.activeElement?.textContent).toBe("a")
})
