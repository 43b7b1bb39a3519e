import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { chooseOption } from "@/ui/fields/choose-option"
import { LogsPanel } from "./logs-panel"

const server = createFakeServer()

test("deletes only selected logs that are currently listed", async () => {
    server.replies["GET /logs/filenames"] = ["tovarin-1.log", "tovarin-2.log", "2026-scan.log"]
    await renderOnTestPage(<LogsPanel />)
    const user = userEvent.setup()
    await user.click(await screen.findByRole("checkbox", { name: "Select all" }))
    await chooseOption("Logs", "Scanner")
    await user.click(screen.getByRole("button", { name: "Delete selected" }))
    await waitFor(() => expect(server.events).toContain('DELETE /logs {"filenames":["2026-scan.log"]}'))
})

test("if deleting fails halfway, removes the deleted logs from the list", async () => {
    server.replies["GET /logs/filenames"] = ["tovarin-1.log", "tovarin-2.log"]
    server.refused.add("DELETE /logs")
    await renderOnTestPage(<LogsPanel />)
    await userEvent.click(await screen.findByRole("checkbox", { name: "Select all" }))
    server.replies["GET /logs/filenames"] = ["tovarin-2.log"]
    await userEvent.click(screen.getByRole("button", { name: "Delete selected" }))
    await waitFor(() => expect(screen.queryByText("tovarin-1.log")).toBeNull())
})

test("shows an error instead of an empty list if the logs can't be loaded", async () => {
    server.refused.add("GET /logs/filenames")
    server.replies["GET /logs/filenames"] = []
    await renderOnTestPage(<LogsPanel />)
    await screen.findByText("The logs could not be loaded")
    expect(screen.queryByText("No logs")).toBeNull()
    server.refused.clear()
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("No logs")
})
