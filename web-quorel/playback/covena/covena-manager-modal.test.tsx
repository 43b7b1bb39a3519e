import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider as StoreProvider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { CovenaStatus } from "@/core/records/covena"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { nativePlayerStateAtom } from "@/player/state/native-player-state"
import { watchPartyStreamToLoadAtom } from "../online/use-online-stream-watch-party"
import { CovenaManagerModal } from "./covena-manager-modal"
import { covenaModalOpenAtom, covenaStatusAtom } from "./covena-state"

const server = createFakeServer()

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(covenaStatusAtom, undefined)
    appStore.set(covenaModalOpenAtom, true)
    appStore.set(clientIdAtom, "desk")
    appStore.set(websocketConnectedAtom, true)
    appStore.set(serverStatusAtom, { settings: { covena: { hostPassword: "moth" } } })
})

async function open() {
    const socket = new FakeWebSocket("ws://server")
    socket.accept()
    const { history } = await renderOnTestPage(
        <StoreProvider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <CovenaManagerModal />
            </WebsocketContext>
        </StoreProvider>,
    )
    await screen.findByText("Reconnect")
    const setStatus = (payload: CovenaStatus | null) => act(() => socket.push({ type: "covena-status", payload }))
    return { socket, history, setStatus }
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
    ["a host", { isHost: true, connectionMode: "direct", connectedPeers: ["Ren"] }, [CLOUD_ROOM, CREATE, "Ren"]],
    ["a host in a cloud room", { isHost: true, connectionMode: "rooms" }, [CREATE]],
    [
        "a host with a watch party",
        { isHost: true, connectionMode: "direct", currentWatchPartySession: party() },
        [RELAY, "Stop"],
    ],
    [
        "a connected peer",
        { isConnectedToHost: true, hostConnectionStatus: { username: "Haruka" } },
        ["Reconnect", "No active watch party", "Haruka"],
    ],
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
])("shows the available actions and the connected people to %s", async (_who, status, offers) => {
    server.replies["GET /covena/rooms-available"] = true
    const { setStatus } = await open()
    setStatus(status)
    const all = [
        ...["Covena is not active", "No active watch party", "Reconnect", "Stop", "Leave"],
        ...[CLOUD_ROOM, CREATE, JOIN, RELAY, "Haruka", "Ren"],
    ]
    const isShown = (text: string) => (screen.queryByText(text) ?? screen.queryByLabelText(text)) !== null
    await waitFor(() => expect(all.filter(isShown).sort()).toEqual([...offers].sort()))
})

test("when the host starts an online stream, opens its page for guests, and closes the dialog", async () => {
    const { socket, history, setStatus } = await open()
    const stream = { mediaId: 7, episodeNumber: 1, provider: "a", server: "", quality: "", dubbed: false }
    const payload = { type: "start-onlinestream-watch-party", payload: stream }
    setStatus({ isHost: true })
    act(() => socket.push({ type: "videocore", payload }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(history.location.href).toBe("/")

    setStatus({ isConnectedToHost: true })
    act(() => socket.push({ type: "videocore", payload }))
    expect(history.location.href).toBe("/entry?id=7&tab=onlinestream")
    // The anime's page reads the tab from the URL only when it opens.
    expect(appStore.get(animeEntryPageViewAtom)).toBe("onlinestream")
    await waitFor(() => expect(appStore.get(watchPartyStreamToLoadAtom)).toEqual(stream))

    act(() => appStore.set(covenaModalOpenAtom, true))
    await screen.findByRole("dialog")
    act(() => appStore.set(nativePlayerStateAtom, (state) => ({ ...state, active: true })))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    // The dialog can be reopened while the player is open.
    act(() => appStore.set(covenaModalOpenAtom, true))
    await screen.findByRole("dialog")
})

const HOST: CovenaStatus = { isHost: true, connectionMode: "direct" }
const GUEST: CovenaStatus = { isConnectedToHost: true, hostConnectionStatus: { peerId: "me" } }

test.each<[string, CovenaStatus | null, string]>([
    ["Reconnect", null, "reconnect {}"],
    ["Remove stale connections", HOST, "cleanup {}"],
    [CLOUD_ROOM, HOST, "room/create"],
    ["Disconnect", { isHost: true, connectionMode: "rooms", currentRoom: { roomId: "lamp" } }, "room/disconnect"],
    [CREATE, HOST, 'watch-party/create {"settings":{"syncThreshold":3,"maxBufferWaitTime":10}}'],
    ["Stop", { ...HOST, currentWatchPartySession: party() }, "watch-party/leave"],
    [JOIN, { ...GUEST, currentWatchPartySession: party() }, 'watch-party/join {"clientId":"desk"}'],
    ["Leave", { ...GUEST, currentWatchPartySession: party({ me: { id: "me" } }) }, "watch-party/leave"],
])('"%s" sends its request, then requests the new status', async (name, status, request) => {
    server.replies["GET /covena/rooms-available"] = true
    const { socket, setStatus } = await open()
    setStatus(status)
    socket.sent.length = 0
    await userEvent.click(await screen.findByRole("button", { name }))
    if (name === CLOUD_ROOM) await userEvent.click(await screen.findByRole("button", { name: "Confirm" }))
    await waitFor(() => expect(server.events).toContain(`POST /covena/${request}`))
    const payload = { useQuorelPlayer: true, clientId: "desk" }
    await waitFor(() => expect(socket.sent).toMatchObject([{ type: "covena-status-requested", payload }]))
})

test("shows the participants, and lets the host choose the guest through whom the video is relayed", async () => {
    const { socket, setStatus } = await open()
    const participants = {
        host: { id: "host", username: "Haruka", isHost: true },
        ren: { id: "ren", username: "Ren", latency: 80, isBuffering: true, bufferHealth: 0.5 },
    }
    setStatus({ ...HOST, currentWatchPartySession: party(participants) })
    const rows = screen.getAllByRole("listitem").map(({ textContent }) => textContent)
    expect(rows).toEqual(["Haruka (me)Host", "RenBuffer50%80msBuffering"])
    await userEvent.click(screen.getByRole("button", { name: RELAY }))
    await userEvent.click(screen.getByRole("button", { name: "Promote to origin" }))
    expect(socket.sent.at(-1)).toMatchObject({
        type: "covena-watch-party-enable-relay-mode",
        payload: { peerId: "ren" },
    })
})

test("copies the URL and the passcode that guests need to join a cloud room", async () => {
    vi.stubGlobal("isSecureContext", true)
    const copied = vi.spyOn(navigator.clipboard, "writeText").mockResolvedValue()
    const { setStatus } = await open()
    setStatus({ isHost: true, connectionMode: "rooms", currentRoom: { roomId: "lamp" } })
    for (const field of ["Host URL", "Passcode"]) {
        fireEvent.click(screen.getByRole("button", { name: `Copy ${field}` }))
    }
    expect(copied.mock.calls).toEqual([["room://lamp"], ["moth"]])
})

test("requests the status after every change, and the library when the connection to the host changes", async () => {
    server.render(() => useGetLibraryCollection())
    const { socket } = await open()
    const expectRequestAfter = async (change: string) => {
        socket.sent.length = 0
        server.events = []
        await act(async () => socket.push({ type: `covena-${change}` }))
        expect([change, ...socket.sent.map(({ type }) => type)]).toEqual([change, "covena-status-requested"])
    }
    const changes = ["host-started", "host-stopped", "peer-connected", "peer-disconnected"]
    for (const change of [...changes, "room-closed", "room-reconnected", "watch-party-state", "error"]) {
        await expectRequestAfter(change)
    }
    for (const change of ["host-connected", "host-disconnected"]) {
        await expectRequestAfter(change)
        await waitFor(() => expect(server.events).toContain("GET /library/collection"))
    }
    socket.sent.length = 0
    for (const isConnected of [false, true]) act(() => appStore.set(websocketConnectedAtom, isConnected))
    expect(socket.sent).not.toEqual([])
})

test("shows why an action failed, and leads to the settings", async () => {
    server.refused.add("POST /covena/reconnect").add("POST /covena/watch-party/create")
    const { history, setStatus } = await open()
    await userEvent.click(screen.getByText("Reconnect"))
    await waitFor(() => expect(server.events).toContain("error: Failed to reconnect: refused"))
    setStatus(HOST)
    await userEvent.click(screen.getByText(CREATE))
    await waitFor(() => expect(server.events).toContain("error: Failed to create watch party: refused"))

    await userEvent.click(screen.getByRole("link", { name: "Covena settings" }))
    expect(history.location.href).toBe("/settings?tab=covena")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})
