import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider as StoreProvider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { CovenaStatus } from "@/core/records/covena"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { nativePlayerStateAtom } from "@/player/state/native-player-state"
import { CovenaManagerModal } from "./covena-manager-modal"
import { covenaModalOpenAtom, covenaStatusAtom } from "./covena-state"

const server = createFakeServer()

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(covenaStatusAtom, undefined)
    appStore.set(covenaModalOpenAtom, true)
})

async function open() {
    const socket = new FakeWebSocket("ws://server")
    await renderOnTestPage(
        <StoreProvider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <CovenaManagerModal />
            </WebsocketContext>
        </StoreProvider>,
    )
    await screen.findByText("Reconnect")
    return socket
}

const party = (participants: NonNullable<CovenaStatus["currentWatchPartySession"]>["participants"] = {}) => ({
    participants,
})
const CLOUD_ROOM = "Create a Cloud Room"
const CREATE = "Create Watch Party"
const JOIN = "Join Watch Party"
const RELAY = "Enable relay mode"

test.each<[string, CovenaStatus | null, string[]]>([
    ["a user who isn't connected", null, ["Covena is not active", "Reconnect"]],
    ["a host", { isHost: true, connectionMode: "direct" }, [CLOUD_ROOM, CREATE]],
    ["a host in a cloud room", { isHost: true, connectionMode: "rooms" }, [CREATE]],
    [
        "a host with a watch party",
        { isHost: true, connectionMode: "direct", currentWatchPartySession: party() },
        [RELAY, "Stop"],
    ],
    ["a connected peer", { isConnectedToHost: true }, ["Reconnect", "No active watch party"]],
    [
        "a peer outside the watch party",
        { isConnectedToHost: true, currentWatchPartySession: party() },
        ["Reconnect", JOIN],
    ],
    [
        "a peer in the watch party",
        {
            isConnectedToHost: true,
            hostConnectionStatus: { peerId: "me" },
            currentWatchPartySession: party({ me: { id: "me" } }),
        },
        ["Reconnect", "Leave"],
    ],
])("shows the available actions to %s", async (_who, status, offers) => {
    server.replies["GET /covena/rooms-available"] = true
    const socket = await open()
    act(() => socket.push({ type: "covena-status", payload: status }))
    const all = [
        ...["Covena is not active", "No active watch party", "Reconnect", "Stop", "Leave"],
        ...[CLOUD_ROOM, CREATE, JOIN, RELAY],
    ]
    const isShown = (text: string) => (screen.queryByText(text) ?? screen.queryByLabelText(text)) !== null
    await waitFor(() => expect(all.filter(isShown).sort()).toEqual([...offers].sort()))
})

test("closes the dialog when the host starts a video", async () => {
    const socket = await open()
    const stream = { mediaId: 7, episodeNumber: 1, provider: "a", server: "", quality: "", dubbed: false }
    const payload = { type: "start-onlinestream-watch-party", payload: stream }
    act(() => socket.push({ type: "videocore", payload }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())

    act(() => appStore.set(covenaModalOpenAtom, true))
    await screen.findByRole("dialog")
    act(() => appStore.set(nativePlayerStateAtom, (state) => ({ ...state, active: true })))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    // The dialog can be reopened while the player is open.
    act(() => appStore.set(covenaModalOpenAtom, true))
    await screen.findByRole("dialog")
})

test("shows why an action failed", async () => {
    const reconnect = "POST /covena/reconnect"
    server.refused.add(reconnect)
    await open()
    await userEvent.click(screen.getByText("Reconnect"))
    await waitFor(() => expect(server.events).toContain("error: Failed to reconnect: refused"))
})
