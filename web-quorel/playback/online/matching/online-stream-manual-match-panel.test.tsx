import { fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { OnlineStreamManualMatchModal } from "./online-stream-manual-match-modal"

const MAPPING = "POST /onlinestream/get-mapping"
const SAVING = "POST /onlinestream/manual-mapping"

const server = createFakeServer()
const user = userEvent.setup()
const press = async (name: string) => user.click(await screen.findByRole("button", { name }))

async function searchAndChoose() {
    server.replies = {
        [MAPPING]: {},
        "POST /onlinestream/search": [
            { id: "wrong", title: "Ferry Stream", url: "https://night/ferry" },
            { id: "right", title: "Night Signal", url: "javascript:alert(1)" },
        ],
    }
    await renderOnTestPage(
        <OnlineStreamManualMatchModal entry={{ mediaId: 7 }} provider="night">
            <button type="button">Manual match</button>
        </OnlineStreamManualMatchModal>,
    )
    await press("Manual match")
    await user.click(await screen.findByRole("switch", { name: "Look for dubs" }))
    await user.type(screen.getByRole("textbox", { name: "Title" }), "signal{Enter}")
    await press("Night Signal")
    expect(server.events).toContain('POST /onlinestream/search {"provider":"night","query":"signal","dubbed":true}')
}

test("saves a match once the user confirms it, and lets the user remove it", async () => {
    await searchAndChoose()
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    // Only the other result has a safe URL.
    fireEvent.click(screen.getByRole("button", { name: "Open in browser", hidden: true }))
    expect(opened.mock.calls).toEqual([["https://night/ferry", "_blank"]])
    expect(server.events.some((event) => event.startsWith(SAVING))).toBe(false)

    server.replies[MAPPING] = { animeId: "right" }
    await press("Confirm")
    await screen.findByRole("button", { name: "Remove mapping" })
    expect(server.events).toContain(`${SAVING} {"provider":"night","mediaId":7,"animeId":"right"}`)
    expect(server.events).toContain("success: Mapping added")
    await waitFor(() => expect(screen.queryByRole("button", { name: "Night Signal" })).toBeNull())

    server.replies[MAPPING] = {}
    await press("Remove mapping")
    await screen.findByText("No manual match")
    expect(server.events).toContain(`POST /onlinestream/remove-mapping {"provider":"night","mediaId":7}`)
})

test("keeps the search results if the user cancels or the match can't be saved", async () => {
    await searchAndChoose()
    await press("Cancel")
    server.refused.add(SAVING)
    await press("Night Signal")
    await press("Confirm")
    await waitFor(() => expect(server.events.some((event) => event.startsWith("error: "))).toBe(true))
    expect(await screen.findByRole("button", { name: "Night Signal" })).toBeTruthy()
    expect(screen.getByText("No manual match")).toBeTruthy()
})
