import { fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { ToggleLockFilesButton } from "./toggle-lock-files-button"

const server = createFakeServer()

const ENTRY = "GET /library/anime-entry/21"
const UPDATE = "PATCH /library/local-files"

test("the new state shows at once, and the true one again when the server refuses", async () => {
    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: true }] }
    server.refused.add(UPDATE)
    await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    fireEvent.click(screen.getByRole("button", { name: "Unlock all files" }))
    expect(screen.getByRole("button", { name: "Lock all files" })).toBeTruthy()
    expect(await screen.findByRole("button", { name: "Unlock all files" })).toBeTruthy()
})

test("an answer from before the last click doesn't undo it", async () => {
    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: true }] }
    const { rerender } = await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked={false} />)
    fireEvent.click(screen.getByRole("button", { name: "Lock all files" }))
    const button = screen.getByRole("button", { name: "Unlock all files" })
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    fireEvent.click(button)
    rerender(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    await waitFor(() => expect(server.events.at(-1)).toMatch(UPDATE))
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    expect(button.getAttribute("aria-label")).toBe("Lock all files")
})

test("files are locked as the button says, also when another device has locked some or all of them", async () => {
    server.replies[ENTRY] = {
        localFiles: [
            { path: "/1.mkv", locked: true },
            { path: "/2.mkv", locked: false },
        ],
    }
    await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked={false} />)
    fireEvent.click(screen.getByRole("button", { name: "Lock all files" }))
    await waitFor(() => expect(server.events).toEqual([ENTRY, `${UPDATE} {"paths":["/2.mkv"],"action":"lock"}`]))

    server.replies[ENTRY] = { localFiles: [{ path: "/1.mkv", locked: false }] }
    server.events = []
    const button = screen.getByRole("button", { name: "Unlock all files" })
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    fireEvent.click(button)
    await waitFor(() => expect(button).toHaveProperty("disabled", false))
    expect(server.events).toEqual([ENTRY])
    expect(screen.getByRole("button", { name: "Lock all files" })).toBeTruthy()
})
