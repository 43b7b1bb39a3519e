/*
 * Tests the confirmation dialog both with fixed props and together with its hook. The tests with
 * fixed props record callback names in an array, so they check the order of the calls as well as
 * which ones happen. The tests of the hook go through a small page whose button opens the dialog,
 * so that the open state really changes between clicks.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { SubjectNames } from "@/ui/overlays/subject-names"

const user = userEvent.setup()

// Only the Cancel button calls `onCancel`. The close button and Escape just close the dialog, so a
// caller can't rely on `onCancel` to learn about those.
test.each([
    { answer: () => user.click(screen.getByText("Confirm")), calls: ["confirm", "close"] },
    { answer: () => user.click(screen.getByText("Cancel")), calls: ["cancel", "close"] },
    { answer: () => user.click(screen.getByRole("button", { name: "Close" })), calls: ["close"] },
    { answer: () => user.keyboard("{Escape}"), calls: ["close"] },
])("answering the question calls $calls", async ({ answer, calls }) => {
    const called: string[] = []
    render(
        <ConfirmationDialog
            isOpen
            onConfirm={() => called.push("confirm")}
            onCancel={() => called.push("cancel")}
            close={() => called.push("close")}
        />,
    )
    expect(screen.getByRole("dialog", { description: "Are you sure you want to continue?" })).toBeTruthy()
    await answer()
    expect(called).toEqual(calls)
})

test.each([
    { actionIntent: "alert-subtle", answer: "cancel" },
    { actionIntent: "primary", answer: "confirm" },
] as const)("Enter initially triggers $answer if the intent is $actionIntent", async ({ actionIntent, answer }) => {
    const called: string[] = []
    render(
        <ConfirmationDialog
            isOpen
            actionIntent={actionIntent}
            subject={<SubjectNames names={["Kites", "Old Tides"]} />}
            onConfirm={() => called.push("confirm")}
            onCancel={() => called.push("cancel")}
            close={() => {}}
        />,
    )
    // Nothing is clicked or tabbed to before this, so Enter presses the button that got the
    // initial focus.
    await user.keyboard("{Enter}")
    expect(called).toEqual([answer])
})

/**
 * `given` is spread last, so a test can pass `isOpen` to override the state that the hook keeps.
 */
function DeletingPage(given: { onConfirm: () => void; onCancel?: () => void; isOpen?: boolean }) {
    const dialog = useConfirmationDialog({ title: "Delete 4 files", ...given })
    return (
        <>
            <button type="button" onClick={dialog.open}>
                Delete
            </button>
            <ConfirmationDialog {...dialog} />
        </>
    )
}

test("`useConfirmationDialog` opens and closes the dialog, but the caller's props take precedence", async () => {
    const onConfirm = vi.fn()
    const { rerender } = render(<DeletingPage onConfirm={onConfirm} />)
    await user.click(screen.getByText("Delete"))
    expect(screen.getByRole("dialog", { name: "Delete 4 files" })).toBeTruthy()
    await user.click(screen.getByText("Confirm"))
    expect(onConfirm).toHaveBeenCalledOnce()
    expect(screen.queryByRole("dialog")).toBeNull()

    // The hook's own state is closed after the answer above, so only the `isOpen` given here can
    // show the dialog.
    rerender(<DeletingPage onConfirm={onConfirm} isOpen />)
    expect(screen.getByRole("dialog")).toBeTruthy()
})

test.each(["Confirm", "Cancel"])("%s answers once, even if pressed again during the fade-out", async (name) => {
    const style = document.head.appendChild(document.createElement("style"))
    // Radix keeps a closing element mounted while it has an exit animation. With this style, the
    // buttons remain in the document after the first answer.
    style.textContent = "[data-state=closed] { animation-name: fade }"
    const onAnswer = vi.fn()
    render(<DeletingPage onConfirm={onAnswer} onCancel={onAnswer} />)
    await user.click(screen.getByText("Delete"))
    await user.dblClick(screen.getByText(name))
    await user.keyboard("{Enter}")
    // Proves that the button was still there to be pressed. Otherwise, a single call would say
    // nothing about repeated answers.
    expect(screen.getByText(name)).toBeTruthy()
    expect(onAnswer).toHaveBeenCalledOnce()
    // The style applies to the whole document, so later tests would also see closed dialogs
    // linger.
    style.remove()
})
