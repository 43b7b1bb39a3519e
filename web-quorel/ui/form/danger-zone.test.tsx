/*
 * Checks that DangerZone deletes once, after a confirmation, and that a failed deletion takes the
 * loading overlay away. The tests use the French texts, where the box and its dialog both have a
 * button named "Supprimer", so dialog buttons are searched for within the dialog.
 */
import { render, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, onTestFinished, test, vi } from "vitest"
import { DangerZone } from "@/ui/form/danger-zone"

const user = userEvent.setup()

/**
 * Opens the dialog itself, so it must be closed beforehand.
 */
async function answerQuestion(name: string) {
    await user.click(screen.getByRole("button", { name: "Supprimer" }))
    await user.click(within(screen.getByRole("dialog")).getByRole("button", { name }))
}

test("deletes only after a confirmation, and removes the loading overlay if deleting fails", async () => {
    // Replaced when onDelete runs, so the test decides when the deletion fails.
    let refuse = () => {}
    const onDelete = vi.fn(
        () =>
            new Promise((_, reject) => {
                refuse = () => reject(new Error("refused"))
            }),
    )
    const { container } = render(<DangerZone locale="fr" onDelete={onDelete} />)
    const overlay = () => container.querySelector(".UI-LoadingOverlay__overlay")

    await user.click(screen.getByRole("button", { name: "Supprimer" }))
    // Cancel has the focus at first, so Enter closes the dialog without deleting.
    await user.keyboard("{Enter}")
    await answerQuestion("Annuler")
    expect(onDelete).not.toHaveBeenCalled()
    await answerQuestion("Supprimer")
    expect(onDelete).toHaveBeenCalledOnce()
    expect(overlay()).not.toBeNull()
    refuse()
    await waitFor(() => expect(overlay()).toBeNull())
})

test("deletes only once if the user double-clicks the button in a dialog that closes slowly", async () => {
    const style = document.createElement("style")
    // Radix keeps closing content mounted during an exit animation, so the second click still hits
    // the button.
    style.textContent = "[data-state=closed] { animation-name: fade }"
    document.head.append(style)
    onTestFinished(() => style.remove())
    const onDelete = vi.fn()
    render(<DangerZone locale="fr" onDelete={onDelete} />)
    await user.click(screen.getByRole("button", { name: "Supprimer" }))
    await user.dblClick(within(screen.getByRole("dialog")).getByRole("button", { name: "Supprimer" }))
    expect(onDelete).toHaveBeenCalledOnce()
})
