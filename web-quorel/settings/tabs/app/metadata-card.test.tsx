/*
 * Tests the cache-only switch of the metadata card inside the real settings form, with a fake
 * server answering the requests. A helper renders the card while AniList is in use, and each test
 * then changes the server's behavior before it clicks.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { MainSettingsForm } from "../../frame/main-settings-form"
import { MetadataCard } from "./metadata-card"

vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({}) }))

const server = createFakeServer()
const CACHE_LAYER_STATUS = "GET /anilist/cache-layer/status"
const TOGGLE = "POST /anilist/cache-layer/status"

async function chooseCacheOnly() {
    server.replies[CACHE_LAYER_STATUS] = true
    renderWithServerEvents(
        <MainSettingsForm tab="tovarin" status={{ settings: {} }}>
            <MetadataCard />
        </MainSettingsForm>,
    )
    const cacheOnly = screen.getByRole("switch", { name: "Enable cache-only mode" })
    // The switch reads as on while the status is unknown, so wait for the reply `true` to turn it
    // off before clicking.
    await waitFor(() => expect(cacheOnly.getAttribute("aria-checked")).toBe("false"))
    return {
        isOn: () => cacheOnly.getAttribute("aria-checked") === "true",
        choose: () => fireEvent.click(cacheOnly),
    }
}

test("cache-only mode stays on if another device has already enabled it", async () => {
    const { isOn, choose } = await chooseCacheOnly()
    // Changes the status after it was loaded, as another device would. Clearing the events leaves
    // only the requests caused by the click.
    server.replies[CACHE_LAYER_STATUS] = false
    server.events = []
    choose()
    // Expects two reads of the status and no POST, because the server is already in the chosen
    // state.
    await waitFor(() => expect(server.events).toEqual([CACHE_LAYER_STATUS, CACHE_LAYER_STATUS]))
    expect(isOn()).toBe(true)
})

test("shows the current state again if the request fails", async () => {
    const { isOn, choose } = await chooseCacheOnly()
    server.refused.add(TOGGLE)
    choose()
    // The pending choice shows at once. After the refusal, the switch falls back to the loaded
    // status, which is still `true`.
    expect(isOn()).toBe(true)
    await waitFor(() => expect(isOn()).toBe(false))
})
