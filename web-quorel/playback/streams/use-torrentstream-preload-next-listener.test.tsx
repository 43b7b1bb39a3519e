import { act, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom, playedPlaylistEpisodeAtom } from "../playlists/playlist-state"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "./autoplay-info"
import { streamRecordsAtom } from "./stream-state"
import { TorrentstreamPreloadNextListener } from "./use-torrentstream-preload-next-listener"

const server = createFakeServer()
const episode = (mediaId: number, episodeNumber: number) => ({
    episodeNumber,
    aniDBEpisode: String(episodeNumber),
    baseAnime: { id: mediaId },
})
const playlist = { episodes: [1, 2].map((number) => ({ episode: episode(7, number), watchType: "torrent" as const })) }
const batch = { name: "Lamp 1-12", isBatch: true }

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(serverStatusAtom, { torrentstreamSettings: { autoSelect: true } })
    appStore.set(currentPlaylistAtom, playlist)
    appStore.set(currentPlaylistEpisodeAtom, playlist.episodes[0] ?? null)
    appStore.set(playedPlaylistEpisodeAtom, playlist.episodes[0] ?? null)
    appStore.set(autoplayInfoAtom, {
        type: "torrentstream",
        entry: { mediaId: 8 },
        episodeNumber: 6,
        aniDBEpisode: "6",
    })
    appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 8 }, torrent: batch })
    appStore.set(streamRecordsAtom, { type: "start", kind: "torrent", identity: {}, requestedBy: "page" })
    appStore.set(streamRecordsAtom, { type: "requested" })
    appStore.set(streamRecordsAtom, { type: "torrentstream-state", payload: { state: "loaded" } })
})
afterEach(() => {
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(currentPlaylistAtom, null)
    appStore.set(currentPlaylistEpisodeAtom, null)
    appStore.set(playedPlaylistEpisodeAtom, null)
    appStore.set(autoplayInfoAtom, null)
    appStore.set(autoPlayTorrentAtom, null)
    appStore.set(streamRecordsAtom, { type: "torrentstream-state", payload: { state: "stopped" } })
})

test.each([
    ["from the playlist, while its episode plays", episode(7, 1), { mediaId: 7, episodeNumber: 2, autoSelect: true }],
    [
        "from the anime's batch, while a video outside the playlist plays",
        episode(8, 5),
        { mediaId: 8, episodeNumber: 6, torrent: batch },
    ],
])("preloads the next torrent: %s", async (_, playing, prepared) => {
    appStore.set(nativePlayerStateAtom, {
        ...NATIVE_PLAYER_INITIAL_STATE,
        active: true,
        playbackInfo: { id: "film", streamType: "torrent", episode: playing },
    })
    const page = renderWithServerEvents(<TorrentstreamPreloadNextListener />)
    await page.push("torrentstream-state", { state: "preload-next-stream" })
    await waitFor(() => expect(server.events).toHaveLength(1))
    const [, request = ""] = server.events[0]?.split("POST /torrentstream/start ") ?? []
    expect(JSON.parse(request)).toMatchObject({ ...prepared, preload: true })
    expect(appStore.get(autoplayInfoAtom)?.episodeNumber).toBe(6)
})

test("preloads the playlist's next episode from the anime's batch, but doesn't preload episodes that aren't torrents", async () => {
    appStore.set(serverStatusAtom, {})
    appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 7 }, torrent: batch })
    const page = renderWithServerEvents(<TorrentstreamPreloadNextListener />)
    const online = { episode: episode(7, 3), watchType: "online" as const }
    for (const next of [online, playlist.episodes[1] ?? {}]) {
        act(() => appStore.set(currentPlaylistAtom, { episodes: [playlist.episodes[0] ?? {}, next] }))
        await page.push("torrentstream-state", { state: "preload-next-stream" })
    }
    await waitFor(() => expect(server.events).not.toEqual([]))
    const [, request = ""] = server.events[0]?.split("POST /torrentstream/start ") ?? []
    expect(JSON.parse(request)).toMatchObject({ episodeNumber: 2, torrent: batch, preload: true })
})

test("doesn't preload the next torrent if another device requested the current one", async () => {
    const page = renderWithServerEvents(<TorrentstreamPreloadNextListener />)
    for (const state of ["stopped", "loading", "loaded"] as const) {
        appStore.set(streamRecordsAtom, { type: "torrentstream-state", payload: { state } })
    }
    await page.push("torrentstream-state", { state: "preload-next-stream" })
    await page.push("torrentstream-state", { state: "status" })
    expect(server.events).toEqual([])
})
