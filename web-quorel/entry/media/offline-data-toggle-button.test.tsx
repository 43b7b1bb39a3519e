import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { OfflineDataToggleButton } from "./offline-data-toggle-button"

const server = createFakeServer()
const TRACKED = "GET /local/track/21/anime"

test("saves an anime immediately, but removes its data only after confirmation", async () => {
    server.replies[TRACKED] = false
    await renderOnTestPage(<OfflineDataToggleButton mediaId={21} type="anime" />)
    const user = userEvent.setup()

    await waitFor(() => expect(screen.getByRole("button", { name: "Save locally" })).toHaveProperty("disabled", false))
    server.replies[TRACKED] = true
    await user.click(screen.getByRole("button", { name: "Save locally" }))
    await waitFor(() => expect(server.events).toContain('POST /local/track {"media":[{"mediaId":21,"type":"anime"}]}'))

    await user.click(await screen.findByRole("button", { name: "Remove offline data" }))
    await user.click(screen.getByRole("button", { name: "Cancel" }))
    expect(server.events.filter((event) => event.startsWith("DELETE"))).toEqual([])

    await user.click(await screen.findByRole("button", { name: "Remove offline data" }))
    await user.click(screen.getByRole("button", { name: "Confirm" }))
    await waitFor(() => expect(server.events).toContain('DELETE /local/track {"mediaId":21,"type":"anime"}'))
})
