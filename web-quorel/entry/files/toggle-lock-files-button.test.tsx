import { fireEvent, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { ToggleLockFilesButton } from "./toggle-lock-files-button"

const server = createFakeServer()

test("the new state shows at once, and the true one again when the server refuses", async () => {
    server.refused.add("PATCH /library/anime-entry/bulk-action")
    await renderOnTestPage(<ToggleLockFilesButton mediaId={21} allFilesLocked />)
    fireEvent.click(screen.getByRole("button", { name: "Unlock all files" }))
    expect(screen.getByRole("button", { name: "Lock all files" })).toBeTruthy()
    expect(await screen.findByRole("button", { name: "Unlock all files" })).toBeTruthy()
})
