import { act, fireEvent, screen } from "@testing-library/react"
import { atom, useAtomValue } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { passTime } from "@/core/browser/pass-time"
import type { CovenaStatus } from "@/core/records/covena"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"
import { covenaStatusAtom } from "../covena/covena-state"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom, playedPlaylistEpisodeAtom } from "../playlists/playlist-state"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "../streams/autoplay-info"
import { debridstreamAutoSelectAtom } from "../streams/stream-kinds"
import { streamRecordsAtom } from "../streams/stream-state"
import { playingEpisodeAtom, videoCorePlaylistStateAtom } from "./episode-navigation-state"
import { type EpisodeNavigation, useVideoCorePlaylist } from "./use-video-core-playlist"
import { useVideoCorePlaylistSetup } from "./use-video-core-playlist-setup"
import { VideoCorePlaylistControls } from "./video-core-playlist-controls"

vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push: vi.fn() }),
    usePathname: () => "/",
    useSearchParams: () => new URLSearchParams(),
}))

const server = createFakeServer()

const episode = (mediaId: number, episodeNumber: number) => ({
    episodeNumber,
    aniDBEpisode: String(episodeNumber),
    baseAnime: { id: mediaId },
})
const last = episode(7, 12)
const other = episode(8, 1)
const third = { ...episode(9, 1), displayTitle: "Episode 1 of another anime" }
const playlist = { episodes: [last, other, third].map((each) => ({ episode: each, watchType: "torrent" as const })) }

const host: CovenaStatus = { isHost: true, currentWatchPartySession: { participants: {} } }
const guest: CovenaStatus = {
    hostConnectionStatus: { peerId: "me" },
    currentWatchPartySession: { participants: { me: {} } },
}

const onPlayEpisode = vi.fn()

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(websocketConnectedAtom, true)
    // Simulate a page that plays the anime's last episode.
    appStore.set(playingEpisodeAtom, last)
    appStore.set(playbackInfoAtom, { episode: last })
    appStore.set(videoCorePlaylistStateAtom, {
        type: "onlinestream",
        episodes: [episode(7, 11), last],
        currentEpisode: last,
        previousEpisode: episode(7, 11),
        nextEpisode: null,
        animeEntry: { mediaId: 7 },
        onPlayEpisode,
    })
})
afterEach(() => {
    // Let the time limit for double clicks expire, otherwise the next test's request would be ignored.
    vi.advanceTimersByTime(2500)
    vi.useRealTimers()
    onPlayEpisode.mockReset()
    appStore.set(covenaStatusAtom, undefined)
    appStore.set(torrentSearchStreamEpisodeAtom, null)
    appStore.set(torrentSearchDrawerTypeAtom, undefined)
    appStore.set(autoPlayTorrentAtom, null)
    appStore.set(autoplayInfoAtom, null)
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
    startPlaylist(null)
})

function startPlaylist(started: typeof playlist | null) {
    appStore.set(currentPlaylistAtom, started)
    // The server sends the current episode separately, so it isn't the same object as in the list.
    appStore.set(currentPlaylistEpisodeAtom, structuredClone(started?.episodes[0] ?? null))
    appStore.set(playedPlaylistEpisodeAtom, started?.episodes[0] ?? null)
}

let navigation: EpisodeNavigation
function Player() {
    navigation = useVideoCorePlaylist()
    return null
}

const playbackInfoAtom = atom<VideoCorePlaybackInfo>({})
function PlayerWithVideo() {
    useVideoCorePlaylistSetup({ playbackInfo: useAtomValue(playbackInfoAtom) }, onPlayEpisode)
    return (
        <>
            <Player />
            <VideoCorePlaylistControls />
        </>
    )
}

function open() {
    const { socket } = renderWithServerEvents(<Player />)
    socket.accept()
    return { getSent: () => socket.sent.map(({ payload }) => payload) }
}

async function click(name: string) {
    fireEvent.click(screen.getByRole("button", { name }))
    await passTime(100)
}

const play = (request: string) => act(async () => navigation.playEpisode(request))

const goOn = { type: "play-episode", payload: { which: "next", isCurrentCompleted: false } }

test("uses the playlist's previous and next episodes while a playlist runs, otherwise the anime's", async () => {
    const { getSent } = open()
    expect(navigation).toMatchObject({ hasPreviousEpisode: true, hasNextEpisode: false })
    await play("previous")
    expect(onPlayEpisode).toHaveBeenCalledExactlyOnceWith("previous")

    await act(async () => startPlaylist(playlist))
    expect(navigation).toMatchObject({ hasPreviousEpisode: false, hasNextEpisode: true, nextEpisode: other })
    await play("previous")
    await play("next")
    expect(getSent()).toEqual([goOn])
    expect(onPlayEpisode).toHaveBeenCalledOnce()
})

test("uses the playlist while a video that it started plays, even if the next one is already being prepared", async () => {
    const openVideo = (video: typeof last) => act(async () => appStore.set(playbackInfoAtom, { episode: video }))
    appStore.set(currentPlaylistAtom, playlist)
    appStore.set(currentPlaylistEpisodeAtom, playlist.episodes[0] ?? null)
    const { socket } = renderWithServerEvents(<PlayerWithVideo />)
    socket.accept()
    expect(navigation.isGlobalPlaylistActive).toBe(true)
    await act(async () => appStore.set(currentPlaylistEpisodeAtom, playlist.episodes[1] ?? null))
    expect(navigation).toMatchObject({ isGlobalPlaylistActive: true, nextEpisode: third })
    fireEvent.pointerEnter(screen.getByRole("button", { name: "Next episode" }))
    await passTime(1000)
    screen.getByText("Episode 1 of another anime")
    await click("Next episode")
    expect(socket.sent.map(({ payload }) => payload)).toEqual([goOn])

    await openVideo(episode(7, 11))
    expect(navigation.isGlobalPlaylistActive).toBe(false)
    await openVideo(third)
    expect(navigation.isGlobalPlaylistActive).toBe(false)
    await openVideo(other)
    expect(navigation.isGlobalPlaylistActive).toBe(true)
    // Let the time limit for double clicks expire.
    await passTime(2500)
    await click("Previous episode")
    expect(socket.sent.at(-1)?.payload).toMatchObject({ payload: { which: "previous" } })
})

test("recognizes a playlist's online episode by its number", async () => {
    const episodes = [last, other].map((each) => ({ episode: each, watchType: "online" as const }))
    appStore.set(currentPlaylistAtom, { episodes })
    appStore.set(currentPlaylistEpisodeAtom, episodes[0] ?? null)
    const openNumber = (episodeNumber: number) =>
        act(async () => appStore.set(playbackInfoAtom, { onlinestreamParams: { mediaId: 7, episodeNumber } }))
    renderWithServerEvents(<PlayerWithVideo />)
    await openNumber(12)
    await act(async () => appStore.set(currentPlaylistEpisodeAtom, episodes[1] ?? null))
    expect(navigation.isGlobalPlaylistActive).toBe(true)
    await openNumber(11)
    expect(navigation.isGlobalPlaylistActive).toBe(false)
})

test("offers a playlist episode again if no torrent was selected for it", async () => {
    startPlaylist(playlist)
    appStore.set(currentPlaylistEpisodeAtom, playlist.episodes[1] ?? null)
    appStore.set(torrentSearchStreamEpisodeAtom, other)
    const { getSent } = open()
    expect(navigation.nextEpisode).toEqual(other)
    await play("next")
    expect(getSent()).toEqual([{ type: "reopen-episode" }])

    await act(async () => appStore.set(torrentSearchStreamEpisodeAtom, null))
    expect(navigation.nextEpisode).toEqual(third)
})

test.each([
    ["plays the next one if the server didn't open the player", {}, undefined, true],
    ["plays nothing if auto-next is off", { isAutoNext: false }, undefined, false],
    ["leaves the next one to the server if the server opened the player", { isOpenedByServer: true }, undefined, false],
    ["plays nothing for the host of a watch party", {}, host, false],
    ["plays nothing for a guest of a watch party", {}, guest, false],
    ["plays nothing after a watch party's video", { isCovenaWatchParty: true }, undefined, false],
])("when a playlist's episode ends, %s", async (_, video, status, isFollowed) => {
    startPlaylist(playlist)
    appStore.set(covenaStatusAtom, status)
    const { getSent } = open()
    expect(navigation.hasNextEpisode).toBe(status !== guest)
    await act(async () => navigation.handleVideoEnd({ isAutoNext: true, isOpenedByServer: false, ...video }))
    expect(getSent()).toEqual(isFollowed ? [goOn] : [])
})

test("doesn't let the guest of a watch party play another episode", async () => {
    appStore.set(covenaStatusAtom, guest)
    open()
    await play("previous")
    expect(onPlayEpisode).not.toHaveBeenCalled()
})

test("doesn't play the next episode if another video was already requested", async () => {
    appStore.set(videoCorePlaylistStateAtom, (state) => state && { ...state, nextEpisode: episode(7, 13) })
    open()
    const end = () => act(async () => navigation.handleVideoEnd({ isAutoNext: true, isOpenedByServer: false }))
    const identity = {}
    appStore.set(streamRecordsAtom, { type: "start", kind: "file", identity, requestedBy: "page" })
    await end()
    expect(onPlayEpisode).not.toHaveBeenCalled()
    appStore.set(streamRecordsAtom, { type: "over", identity })
    await end()
    expect(onPlayEpisode).toHaveBeenCalledExactlyOnceWith("next")
})

const streamed = [1, 2, 3, 4].map((number) => ({
    ...episode(7, number),
    type: "main" as const,
    progressNumber: number,
    localFile: { path: `/${number}.mkv` },
}))
const batch = { name: "Lamp 1-4", isBatch: true }
const batchFiles = {
    current: 1,
    currentEpisodeNumber: 2,
    currentAniDBEpisode: "2",
    files: [0, 1, 2, 3].map((index) => ({ index, episodeNumber: index + 1 })),
}

/** Opens a player with the second of four episodes. */
async function openStream(playbackType: "torrent" | "debrid" | "onlinestream" | "localfile") {
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7, media: { id: 7 }, episodes: streamed }
    server.replies["GET /anime/episode-collection/7"] = { episodes: streamed }
    appStore.set(playbackInfoAtom, { streamUrl: "/", playbackType, media: { id: 7 }, episode: streamed[1] })
    renderWithServerEvents(<PlayerWithVideo />)
    await passTime(100)
}

test("streams the next episode from the same batch torrent, and stores the one after it", async () => {
    appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 7 }, torrent: batch, batchFiles })
    await openStream("torrent")
    await click("Next episode")
    const [, request = ""] = server.events.at(-1)?.split("POST /torrentstream/start ") ?? []
    expect(JSON.parse(request)).toMatchObject({ episodeNumber: 3, torrent: batch, fileIndex: 2 })
    expect(appStore.get(autoPlayTorrentAtom)?.batchFiles).toMatchObject({ current: 2, currentEpisodeNumber: 3 })
    expect(appStore.get(autoplayInfoAtom)?.episodeNumber).toBe(4)
})

test("finds the next episode even if it was added while an earlier one played", async () => {
    await openStream("torrent")
    const added = { ...episode(7, 5), progressNumber: 5 }
    server.replies["GET /anime/episode-collection/7"] = { episodes: [...streamed, added] }
    act(() => appStore.set(playbackInfoAtom, (info) => ({ ...info, streamUrl: "/4", episode: streamed[3] })))
    await passTime(100)
    expect(navigation.nextEpisode).toEqual(added)
})

test("plays the next library file", async () => {
    await openStream("localfile")
    await click("Next episode")
    expect(server.events.at(-1)).toContain('POST /directstream/play/localfile {"path":"/3.mkv"')
})

test("leaves the next episode of an online stream to the page that contains the player", async () => {
    await openStream("onlinestream")
    await click("Next episode")
    expect(onPlayEpisode).toHaveBeenCalledExactlyOnceWith("next")
})

test("streams the previous episode from a debrid service, and opens the torrent search in the player if auto-select is off and the known batch is another anime's", async () => {
    appStore.set(debridstreamAutoSelectAtom, true)
    await openStream("debrid")
    await click("Previous episode")
    expect(server.events.at(-1)).toContain('POST /debrid/stream/start {"mediaId":7,"episodeNumber":1')

    appStore.set(debridstreamAutoSelectAtom, false)
    appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 8 }, torrent: batch, batchFiles })
    await click("Next episode")
    await act(() => vi.dynamicImportSettled())
    screen.getByRole("dialog")
})
