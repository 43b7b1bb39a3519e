/*
 * Tests the button against a fake server, which answers from `replies`, refuses the requests in
 * `refused` and records the requests it gets in `events`. The tests click the button by its label,
 * which names the next action, so "Unlock all files" means that the files are shown as locked.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { ToggleLockFilesButton } from "./toggle-lock-files-button"

const server = createFakeServer()

const ENTRY = "GET /library/anime-entry/21"
const UPDATE = "PATCH /library/local-files"

test("shows the new state immediately, and the previous one again if the request fails", async () => {
    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: true }] }
    server.refused.add(UPDATE)
    await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    fireEvent.click(screen.getByRole("button", { name: "Unlock all files" }))
    // This query doesn't wait, so the label has to change before the server responds. The next one
    // waits for the refusal to change it back.
    expect(screen.getByRole("button", { name: "Lock all files" })).toBeTruthy()
    expect(await screen.findByRole("button", { name: "Unlock all files" })).toBeTruthy()
})

test("an outdated state from the server doesn't revert the last click, but a later change is shown", async () => {
    // The file is already locked here, so the first click, which locks, has nothing to send. The
    // update awaited below therefore comes from the second click.
    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: true }] }
    const { rerender } = await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked={false} />)
    fireEvent.click(screen.getByRole("button", { name: "Lock all files" }))
    const button = screen.getByRole("button", { name: "Unlock all files" })
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    fireEvent.click(button)
    // The outdated `true` arrives while the unlock request is running. The result of that request
    // has to win over it.
    rerender(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    await waitFor(() => expect(server.events.at(-1)).toMatch(UPDATE))
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    expect(button.getAttribute("aria-label")).toBe("Lock all files")

    // Passing `true` again would change nothing, so the value goes to `false` and back. The change
    // drops the remembered result, and the button follows the property again.
    rerender(<ToggleLockFilesButton mediaId={21} allFilesLocked={false} />)
    rerender(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    expect(button.getAttribute("aria-label")).toBe("Unlock all files")
})

test("sends only the files whose lock state on the server differs from the requested one", async () => {
    server.replies[ENTRY] = {
        localFiles: [
            { path: "/1.mkv", locked: true },
            { path: "/2.mkv", locked: false },
        ],
    }
    await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked={false} />)
    fireEvent.click(screen.getByRole("button", { name: "Lock all files" }))
    await waitFor(() => expect(server.events).toEqual([ENTRY, `${UPDATE} {"paths":["/2.mkv"],"action":"lock"}`]))

    // The server now reports an unlocked file, so unlocking finds no file to send. The entry is
    // requested, no update follows, and the click still counts as a success.
    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: false }] }
    server.events = []
    const button = screen.getByRole("button", { name: "Unlock all files" })
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    fireEvent.click(button)
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    expect(server.events).toEqual([ENTRY])
    expect(screen.getByRole("button", { name: "Lock all files" })).toBeTruthy()
})
