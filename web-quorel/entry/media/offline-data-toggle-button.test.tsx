/*
 * Plays the whole cycle of saving and removing offline data against a fake server, once for anime
 * and once for manga.
 */
import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { OfflineDataToggleButton } from "./offline-data-toggle-button"

const server = createFakeServer()

test.each(["anime", "manga"] as const)(
    "saves %s immediately, but removes the data only after confirmation",
    async (type) => {
        // The server's answer to this request decides which of the two labels the button shows.
        const tracked = `GET /local/track/21/${type}`
        server.replies[tracked] = false
        await renderOnTestPage(<OfflineDataToggleButton mediaId={21} type={type} />)
        const user = userEvent.setup()

        // The button is disabled until the tracking status has loaded, so a click has to wait.
        await waitFor(() =>
            expect(screen.getByRole("button", { name: "Save locally" })).toHaveProperty("disabled", false),
        )
        // Changed before the click, so that the status requested after saving already says the
        // data exists.
        server.replies[tracked] = true
        await user.click(screen.getByRole("button", { name: "Save locally" }))
        await waitFor(() =>
            expect(server.events).toContain(`POST /local/track {"media":[{"mediaId":21,"type":"${type}"}]}`),
        )

        await user.click(await screen.findByRole("button", { name: "Remove offline data" }))
        await user.click(screen.getByRole("button", { name: "Cancel" }))
        // Checked before confirming, because a DELETE request is expected afterwards.
        expect(server.events.filter((event) => event.startsWith("DELETE"))).toEqual([])

        await user.click(await screen.findByRole("button", { name: "Remove offline data" }))
        await user.click(screen.getByRole("button", { name: "Confirm" }))
        await waitFor(() => expect(server.events).toContain(`DELETE /local/track {"mediaId":21,"type":"${type}"}`))
    },
)
