/*
 * Runs the playlist manager against a fake socket and a fake HTTP server, and checks how it reacts
 * to the playlist messages that the server pushes. A message passes through the manager's queue to
 * the follower, and the tests then look at the navigation, the sent messages, the recorded
 * requests, the atoms or the rendered buttons. The tests share `appStore` and `route`, so a value
 * that one test sets there reaches the next one unless it's reset.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { autoPlayTorrentAtom } from "../streams/autoplay-info"
import { ownPendingVideoAtom } from "../streams/stream-state"
import { PlaylistManager } from "./playlist-manager"

/**
 * Vitest moves `vi.mock` above the imports, so the values that its factory uses must come from
 * `vi.hoisted`. The mocked hooks read `route` at each call, which is why tests change the object
 * in place instead of replacing it.
 */
const { push, route } = vi.hoisted(() => ({ push: vi.fn(), route: { path: "/", query: "" } }))
vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push }),
    usePathname: () => route.path,
    useSearchParams: () => new URLSearchParams(route.query),
}))

const server = createFakeServer()

beforeEach(() => {
    for (const method of ["info", "log", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    // Must come before a test renders, so that the socket the page opens is the fake one that
    // `FakeWebSocket.latest` returns.
    FakeWebSocket.install()
})

afterEach(() => {
    push.mockReset()
    // The next test starts disconnected, so that setting the atom to true in `open` is a real
    // change.
    appStore.set(websocketConnectedAtom, false)
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(serverStatusAtom, undefined)
    Object.assign(route, { path: "/", query: "" })
})

/**
 * Renders the manager, connects it and returns once the loaded playlist code has asked for the
 * current playlist. That request therefore comes first in `getSent()`, and tests that check a
 * later message look at the last one.
 */
async function open() {
    const page = renderWithServerEvents(<PlaylistManager />)
    FakeWebSocket.latest.accept()
    await act(async () => appStore.set(websocketConnectedAtom, true))
    // Wait for the playlist's code to load.
    await waitFor(() => expect(getSent()).toEqual([{ type: "current-playlist" }]))
    return page
}

/**
 * Looks up the latest socket at each call and drops the envelope around each message, so the tests
 * compare payloads only.
 */
const getSent = () => FakeWebSocket.latest.sent.map(({ payload }) => payload)

const episode = (episodeNumber: number, watchType: string) => ({
    watchType,
    episode: {
        episodeNumber,
        aniDBEpisode: String(episodeNumber),
        baseAnime: { id: 7, title: { userPreferred: "Night Signal" } },
    },
})
/**
 * The two episodes take different paths: the first one plays online and leads to a navigation, the
 * second one needs a torrent.
 */
const playlist = { dbId: 1, name: "Sunday", episodes: [episode(1, "online"), episode(2, "torrent")] }
const current = { type: "current-playlist", payload: { playlist, playlistEpisode: playlist.episodes[0] } }
/**
 * A state message without a playlist, which tells the page that no playlist runs any more.
 */
const ended = { type: "current-playlist", payload: {} }

test("plays an episode that the server requests while the playlist code is still loading", async () => {
    const page = renderWithServerEvents(<PlaylistManager />)
    // This test doesn't use `open`, which would wait for the playlist code. The message arrives
    // right after the render and must stay in the queue until the follower has loaded. A module
    // that has been imported once stays cached, so the wait is longest in the first test.
    page.socket.push({
        type: "playlist",
        payload: { type: "play-episode", payload: { playlistEpisode: playlist.episodes[0] } },
    })
    await waitFor(() => expect(push).toHaveBeenCalledWith("/entry?id=7&tab=onlinestream&episode=1"))
})

test.each([
    ["Next episode", "Yes", { which: "next", isCurrentCompleted: true }],
    ["Previous episode", "No", { which: "previous", isCurrentCompleted: false }],
])('"%s" first asks whether the current episode counts as watched (%s)', async (button, answer, payload) => {
    const page = await open()
    // The second of three episodes is the current one, so it has a neighbour on both sides and
    // both buttons are enabled.
    const episodes = [1, 2, 3].map((number) => episode(number, "online"))
    await page.push("playlist", {
        type: "current-playlist",
        payload: { playlist: { episodes }, playlistEpisode: episodes[1] },
    })
    await userEvent.click(await screen.findByRole("button", { name: "Playlist" }))
    // Exactly one row may be marked as current. Its text is the title, the number and the watch
    // type without separators, because `textContent` joins the paragraphs.
    const rows = screen.getAllByRole("listitem", { current: true }).map(({ textContent }) => textContent)
    expect(rows).toEqual(["Night SignalEpisode 2Online streaming"])
    await userEvent.click(screen.getByRole("button", { name: button }))
    // Escape closes the question without an answer, and then no request to play an episode may be
    // sent.
    await userEvent.keyboard("{Escape}")
    expect(getSent()).not.toContainEqual(expect.objectContaining({ type: "play-episode" }))

    await userEvent.click(screen.getByRole("button", { name: button }))
    // The button is only disabled for a moment, so don't wait after this click.
    fireEvent.click(await screen.findByRole("button", { name: answer }))
    expect(getSent().at(-1)).toEqual({ type: "play-episode", payload })
    expect(screen.getByRole<HTMLButtonElement>("button", { name: button }).disabled).toBe(true)

    // Stopping only sends a request. The panel stays usable, as the click on "Reopen episode"
    // shows, until the server reports that the playlist has ended.
    await userEvent.click(screen.getByRole("button", { name: "Stop playlist" }))
    expect(getSent().at(-1)).toEqual({ type: "stop-playlist" })
    await userEvent.click(screen.getByRole("button", { name: "Reopen episode" }))
    expect(getSent().at(-1)).toEqual({ type: "reopen-episode" })
    await page.push("playlist", ended)
    await waitFor(() => expect(screen.queryByRole("button", { name: "Playlist" })).toBeNull())
})

test("moves the focus from the playlist's button into its panel and back", async () => {
    const page = await open()
    await page.push("playlist", current)
    const toggle = await screen.findByRole("button", { name: "Playlist" })
    toggle.focus()
    await userEvent.keyboard("{Enter}")
    await userEvent.tab()
    // The panel must directly follow its button in the document, so that Tab leads from the button
    // into the panel.
    expect(toggle.nextElementSibling?.contains(document.activeElement)).toBe(true)
    await userEvent.keyboard("{Escape}")
    expect(document.activeElement).toBe(toggle)
    expect(toggle.getAttribute("aria-expanded")).toBe("false")
})

test("hides the playlist's button while the player is open", async () => {
    const page = await open()
    await page.push("playlist", current)
    await screen.findByRole("button", { name: "Playlist" })
    // The store changes outside of React's event handling, so `act` is needed to apply the render
    // before the query that follows, which doesn't wait.
    act(() => appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true }))
    expect(screen.queryByRole("button", { name: "Playlist" })).toBeNull()
})

test("requests the playlist again after a reconnect", async () => {
    await open()
    await act(async () => appStore.set(websocketConnectedAtom, false))
    await act(async () => appStore.set(websocketConnectedAtom, true))
    // The first request comes from `open`, the second one from the change back to connected.
    expect(getSent()).toEqual([{ type: "current-playlist" }, { type: "current-playlist" }])
})

test("plays each episode with its own watch type, and closes the torrent search once the episode plays", async () => {
    const page = await open()
    await page.push("playlist", current)
    const play = (playlistEpisode: unknown) =>
        page.push("playlist", { type: "play-episode", payload: { playlistEpisode } })
    await play(playlist.episodes[0])
    expect(push).toHaveBeenCalledWith("/entry?id=7&tab=onlinestream&episode=1")
    expect(appStore.get(animeEntryPageViewAtom)).toBe("onlinestream")
    // The server status is unset here, so the torrent isn't selected automatically and both watch
    // types open the search, each with its own drawer type. `playing-episode` closes the drawer
    // again, so the second round starts with a closed one.
    for (const [watchType, drawer] of [
        ["torrent", "torrentstream-select"],
        ["debrid", "debridstream-select-file"],
    ] as const) {
        await play(episode(2, watchType))
        expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe(drawer)
        await page.push("playlist", { type: "playing-episode" })
        expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
    }
    // `watchType` belongs to the outer object, while the file belongs to the nested `episode`. The
    // object is therefore taken apart and rebuilt with the path inside.
    const { watchType, ...file } = episode(3, "localfile")
    await play({ watchType, episode: { ...file.episode, localFile: { path: "/3.mkv" } } })
    await waitFor(() => expect(server.events.join()).toContain('POST /directstream/play/localfile {"path":"/3.mkv"'))
    // This is the value that the manager provides through `VideoRequesterContext`.
    expect(appStore.get(ownPendingVideoAtom)?.requestedBy).toBe("program")
})

test.each([
    ["changes the view of the anime's page if it's already open", "id=7", "onlinestream"],
    ["doesn't change the view of another anime's page", "id=8", "library"],
])("an online episode %s", async (_, query, view) => {
    // The requested episode belongs to anime 7. With `id=7`, its page is already open and changes
    // from `library` to `onlinestream`; with `id=8`, the view stays at `library`.
    Object.assign(route, { path: "/entry", query })
    appStore.set(animeEntryPageViewAtom, "library")
    const page = await open()
    await page.push("playlist", { type: "play-episode", payload: { playlistEpisode: playlist.episodes[0] } })
    expect(appStore.get(animeEntryPageViewAtom)).toBe(view)
})

test("streams an episode from the anime's batch torrent that played before", async () => {
    const torrent = { name: "Night Signal 1-12", isBatch: true }
    // The stored entry has the same media ID, 7, as the anime of the requested episode, so its
    // batch torrent is reused and must appear in the request.
    appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 7 }, torrent })
    // `afterEach` doesn't reset this atom. A torrent left in it could be reused in later tests,
    // which expect a search for the same anime.
    onTestFinished(() => appStore.set(autoPlayTorrentAtom, null))
    const page = await open()
    await page.push("playlist", { type: "play-episode", payload: { playlistEpisode: playlist.episodes[1] } })
    await waitFor(() => expect(server.events.join()).toContain(`"torrent":${JSON.stringify(torrent)}`))
})

test("lets the server select the torrent if the user has turned that on", async () => {
    // The same torrent episode opens the search in other tests; this setting makes it start
    // streaming directly.
    appStore.set(serverStatusAtom, { torrentstreamSettings: { autoSelect: true } })
    const page = await open()
    await page.push("playlist", { type: "play-episode", payload: { playlistEpisode: playlist.episodes[1] } })
    await waitFor(() => expect(server.events.join()).toContain("POST /torrentstream/start"))
    // Checked after the start request has been recorded, so a drawer that opened before that
    // request would be noticed.
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})

test("opens the torrent search for an episode inside a player that fills the screen, and closes it when the playlist ends", async () => {
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7, media: { id: 7 } }
    const player = document.body.appendChild(document.createElement("div"))
    // Puts the property on the document itself, so that the cleanup can delete it again. A browser
    // shows only the fullscreen element and its contents, so the dialog must be rendered inside
    // `player` to be visible.
    Object.assign(document, { fullscreenElement: player })
    appStore.set(videoCoreFullscreenAtom, true)
    onTestFinished(() => {
        Reflect.deleteProperty(document, "fullscreenElement")
        appStore.set(videoCoreFullscreenAtom, false)
        player.remove()
    })
    const page = await open()
    await page.push("playlist", current)
    await page.push("playlist", { type: "play-episode", payload: { playlistEpisode: playlist.episodes[1] } })
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("torrentstream-select")
    await within(player).findByRole("dialog")
    // The user hasn't selected a torrent yet, so the end of the playlist must close the search
    // that it opened.
    await page.push("playlist", ended)
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})

test("opens the torrent search when an episode is reopened after its anime has failed to load", async () => {
    const entry = "GET /library/anime-entry/7"
    // The anime's entry can't be loaded at first, so the first attempt to play the episode can't
    // show the search dialog.
    server.refused.add(entry)
    const page = await open()
    await page.push("playlist", current)
    // Builds a new episode object for each call, as a repeated server message would, so the second
    // request has equal contents but isn't the same object.
    const play = () =>
        page.push("playlist", { type: "play-episode", payload: { playlistEpisode: episode(2, "torrent") } })
    await play()
    // Waits until the failure is recorded. If the server accepted requests again before that, the
    // second attempt might not follow a failed one.
    await waitFor(() => expect(server.events.some((event) => event.startsWith("error: "))).toBe(true))

    server.refused.clear()
    server.replies[entry] = { mediaId: 7, media: { id: 7 } }
    await play()
    await screen.findByRole("dialog")
})
