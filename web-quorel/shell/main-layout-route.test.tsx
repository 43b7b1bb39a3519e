import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider as StoreProvider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerStatus } from "@/core/records/server-status"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { issueRecorderOpenAtom } from "@/diagnostics/recorder/issue-recorder-state"
import { listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "@/local-files/library-scanner-modal-state"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { playlistsModalOpenAtom } from "@/playback/playlists/use-playlist-editor-manager"
import { MainLayoutRoute } from "./main-layout-route"
import { storeNotifiedUpdate } from "./update/notified-update"

vi.mock("rrweb", () => ({ record: vi.fn() }))

const server = createFakeServer()
const user = userEvent.setup()

const STATUS: ServerStatus = {
    serverReady: true,
    user: { viewer: { name: "Aki" } },
    settings: { library: { enableManga: true, libraryPath: "/anime" }, covena: { enabled: true } },
}

beforeEach(() => {
    const lists = [
        "extensions/list",
        "extensions/list/development",
        "playlists",
        "manga/downloads",
        "manga/download-queue",
    ]
    for (const list of lists) server.replies[`GET /${list}`] = []
    server.replies["POST /announcements"] = []
    server.replies["GET /auto-downloader/items"] = [{}, {}]
    server.replies["GET /extensions/updates"] = [{}]
    server.replies["GET /library/missing-episodes"] = { episodes: [{}, {}, {}] }
    for (const method of ["info", "log", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(websocketConnectedAtom, false)
    appStore.set(issueRecorderOpenAtom, false)
    localStorage.clear()
})

async function open(address: string, status: ServerStatus = {}) {
    server.replies["GET /status"] = { ...STATUS, ...status }
    const socket = new FakeWebSocket("ws://server")
    const { history } = await renderOnTestPage(
        <StoreProvider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <MainLayoutRoute />
            </WebsocketContext>
        </StoreProvider>,
        address,
    )
    await screen.findByRole("main")
    return { history, push: (type: string, payload: unknown) => act(async () => socket.push({ type, payload })) }
}

const press = async (name: string) => user.click(await screen.findByRole("button", { name }))
const getSidebar = () => within(screen.getByRole("complementary"))

test("the sidebar shows the numbers of new items, refreshes the AniList lists, and goes back and forward", async () => {
    const { history } = await open("/")
    for (const name of ["Schedule 3", "Auto Downloader 2", "Extensions 1"])
        await getSidebar().findByRole("link", { name })
    act(() => appStore.set(covenaStatusAtom, { isHost: true, connectedPeers: ["Mao"] }))
    getSidebar().getByRole("button", { name: "Covena 1" })
    act(() => appStore.set(covenaStatusAtom, undefined))
    await press("Refresh AniList")
    await waitFor(() => expect(server.events).toContain("POST /anilist/collection"))

    await user.click(getSidebar().getByRole("link", { name: "Manga" }))
    await waitFor(() => expect(history.location.href).toBe("/manga"))
    await press("Back")
    await waitFor(() => expect(history.location.href).toBe("/"))
    await press("Forward")
    await waitFor(() => expect(history.location.href).toBe("/manga"))
})

test("the account menu signs the user out, and then lets the user log in with another token", async () => {
    server.replies["POST /auth/logout"] = { ...STATUS, user: { isSimulated: true } }
    const { history } = await open("/")
    await press("Account Aki")
    await user.click(await screen.findByRole("menuitem", { name: "Sign out" }))
    await press("Confirm")

    await press("Account")
    await user.click(await screen.findByRole("menuitem", { name: "Log in with AniList" }))
    await user.type(await screen.findByLabelText("Enter the token"), " secret ")
    await press("Continue")
    await waitFor(() => expect(history.location.href).toBe("/auth/callback#access_token=secret"))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("in narrow windows, the drawer closes when one of its entries opens a dialog or a page", async () => {
    vi.stubGlobal("innerWidth", 600)
    server.replies["GET /latest-update"] = { release: { version: "3.2.0" } }
    storeNotifiedUpdate("3.2.0")
    const { history } = await open("/manga", { user: { isSimulated: true } })
    await press("Downloads")
    await screen.findByRole("dialog", { name: "Downloaded chapters" })
    await user.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())

    for (const [entry, dialog] of [
        ["Manga Downloads", "Downloaded chapters"],
        ["Covena", "Covena"],
        ["Update available", "A new update is available!"],
        ["Sign in", "Log in with AniList"],
    ] as const) {
        await press("Open sidebar")
        await user.click(await within(await screen.findByRole("dialog")).findByRole("button", { name: entry }))
        await screen.findByRole("dialog", { name: dialog })
        await user.keyboard("{Escape}")
        await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    }
    await press("Open sidebar")
    await user.click(await within(await screen.findByRole("dialog")).findByRole("link", { name: "Settings" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(history.location.href).toBe("/settings")
})

test("every page can open the shared dialogs, and the sidebar reopens the one of the current episode", async () => {
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7 }
    const { push } = await open("/")
    const media = { id: 7, title: { userPreferred: "Hyouka" } }
    const entry = { media, type: "anime", listData: {}, opener: document.body, page: "/ null" } as const
    for (const [name, show] of [
        ["Library Scanner", () => appStore.set(libraryScannerModalOpenAtom, true)],
        ["Playlists", () => appStore.set(playlistsModalOpenAtom, true)],
        ["Preview", () => appStore.set(mediaPreviewModalAtom, { mediaId: 7, type: "anime" })],
        ["Hyouka", () => appStore.set(listEntryDialogAtom, entry)],
        ["Playing externally", () => push("playback-manager-manual-tracking-playback-state", { mediaId: 7 })],
        ["Currently watching", () => push("playback-manager-progress-tracking-started", { mediaId: 7 })],
    ] as const) {
        await act(async () => show())
        await screen.findByRole("dialog", { name })
        await user.keyboard("{Escape}")
        await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    }

    await push("playback-manager-manual-tracking-stopped", null)
    await user.click(getSidebar().getByRole("button", { name: "Currently watching" }))
    await screen.findByRole("dialog", { name: "Currently watching" })
    await user.keyboard("{Escape}")
    await push("playback-manager-progress-tracking-stopped", "")
})

test.each([
    ["/", false],
    ["/offline", true],
])("%s shows what the server is waiting for, and opens the command palette", async (address, isOffline) => {
    const { push } = await open(address, { isOffline })
    await push("anilist-rate-limit", 30)
    await push("show-indefinite-loader", "sync")
    screen.getByText(/retrying in/)
    screen.getByRole("progressbar", { name: "The server is busy" })

    await user.keyboard("q")
    await screen.findByRole("combobox")
    await user.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("combobox")).toBeNull())
})

test("every page shows announcements, scans, loading streams and the current playlist, and shares the manga preferences with the server", async () => {
    server.replies["POST /announcements"] = [{ id: "1", type: "banner", title: "Maintenance" }]
    const { push } = await open("/")
    await waitFor(() => expect(server.events).toContain('POST /manga/preferences/import {"entries":{}}'))
    await screen.findByText("Maintenance")
    await push("scan-progress", 40)
    screen.getByText("40% Refreshing your library...")
    act(() => appStore.set(libraryScanningAtom, true))
    screen.getByText("0% - Scanning...")
    act(() => appStore.set(libraryScanningAtom, false))

    await push("debrid-stream-state", { status: "downloading", message: "Fetching" })
    await screen.findByText("Fetching")
    await push("debrid-stream-state", { status: "failed", message: "Refused" })
    const episode = { episodeNumber: 1, aniDBEpisode: "1", baseAnime: { id: 7 } }
    const playlist = { dbId: 1, name: "Sunday", episodes: [{ episode }] }
    await push("playlist", { type: "current-playlist", payload: { playlist, playlistEpisode: { episode } } })
    await screen.findByRole("button", { name: "Playlist" })
    await push("playlist", { type: "current-playlist", payload: {} })
})

test("an issue recording continues while the server restarts", async () => {
    const { push } = await open("/")
    act(() => appStore.set(issueRecorderOpenAtom, true))
    await press("Start Recording")
    await press("Add note")
    await user.type(screen.getByLabelText("Note"), "It stops")
    server.replies["GET /status"] = { ...STATUS, serverReady: false }
    await push("settings-changed", null)
    await waitFor(() => expect(screen.queryByRole("main")).toBeNull())

    server.replies["GET /status"] = STATUS
    await push("server-ready", null)
    await screen.findByRole("main")
    expect(screen.getByLabelText("Note")).toHaveProperty("value", "It stops")
})

test("in offline mode, the sidebar leads to the offline pages and back to online mode, and a reconnect reloads data", async () => {
    const assign = vi.spyOn(location, "assign").mockReturnValue()
    server.replies["POST /local/offline"] = false
    appStore.set(websocketConnectedAtom, true)
    const { history } = await open("/offline", { isOffline: true })
    await user.click(getSidebar().getByRole("link", { name: "Manga" }))
    await waitFor(() => expect(history.location.href).toBe("/offline/manga"))

    act(() => appStore.set(websocketConnectedAtom, false))
    server.events = []
    act(() => appStore.set(websocketConnectedAtom, true))
    await waitFor(() => expect(server.events).toContain("GET /status"))

    await press("Disable offline mode")
    await press("Yes")
    await waitFor(() => expect(assign).toHaveBeenCalledExactlyOnceWith("/"))
    expect(server.events).toContain('POST /local/offline {"enabled":false}')
})
