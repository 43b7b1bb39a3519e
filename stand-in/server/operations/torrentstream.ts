import type {
    DeleteTorrentstreamBatchHistoryRequest,
    GetTorrentstreamBatchHistoryRequest,
    GetTorrentstreamTorrentFilePreviewsRequest,
    SaveTorrentstreamSettingsRequest,
    TorrentstreamBatchHistory,
    TorrentstreamStartStreamRequest,
    TorrentstreamStateMessage,
} from "@/core/records/torrent-stream"
import type { SampleFile } from "../library/local-files"
import { isOfOddGroup } from "../library/odd-releases"
import { readableSize } from "../library/readable-size"
import { findReleases, previewFiles } from "../library/releases"
import type { Call, Operations } from "../operation"
import { findAnime } from "./anime"
import type { PlaybackWatcher } from "./playback-watcher"
import { reportPlaylistEpisodePlaying } from "./playlist-playback"
import { openStream, pickFile } from "./stream-opening"
import { logStreamFailure, type SelectedTorrent, selectTorrent, takeTime } from "./stream-selection"
import { saveSettings, torrentstreamSettings } from "./streaming-settings"
import { openingTime } from "./video-opening"

/** Percentage of an episode that is downloaded per second. */
const SHARE = 1.5
const SPEED = 9_400_000

const torrentStreams = () => ({
    current: undefined as { control: AbortController; close?: () => void } | undefined,
    /** Episodes whose torrents were loaded in advance. */
    prepared: new Set<string>(),
    history: new Map<number, TorrentstreamBatchHistory>(),
})

const tell = ({ push }: Call, message: TorrentstreamStateMessage) => push("torrentstream-state", message)

const episodeKey = ({ mediaId, episodeNumber }: TorrentstreamStartStreamRequest) => `${mediaId} ${episodeNumber}`

/** Responds before the torrent has loaded. Further progress is reported through the socket. */
async function start(call: Call, request: TorrentstreamStartStreamRequest) {
    const streams = call.state.get(torrentStreams)
    if (request.preload) return void streams.prepared.add(episodeKey(request))

    streams.current?.control.abort()
    const control = new AbortController()
    const { signal } = control
    streams.current = { control }
    tell(call, { state: "loading", data: { state: "SEARCHING_TORRENTS", torrentBeingLoaded: "" } })
    try {
        const torrent = await selectTorrent(call, request, signal)
        const file = pickFile(call, request, torrent, ({ index }) => (index ?? 0) === request.fileIndex)
        logStreamFailure(signal, load(call, request, torrent, file, signal))
    } catch (error) {
        if (signal.aborted) return
        tell(call, { state: "loading-failed" })
        throw error
    }
}

async function load(
    call: Call,
    request: TorrentstreamStartStreamRequest,
    torrent: SelectedTorrent,
    file: SampleFile,
    signal: AbortSignal,
) {
    const streams = call.state.get(torrentStreams)
    const isPrepared = streams.prepared.delete(episodeKey(request))
    for (const state of isPrepared ? [] : ["ADDING_TORRENT", "CHECKING_TORRENT"]) {
        tell(call, { state: "loading", data: { state, torrentBeingLoaded: torrent.name } })
        await takeTime(900, signal)
    }
    if (isOfOddGroup(torrent, "withoutSeeders")) return

    tell(call, { state: "loaded" })
    const watcher: PlaybackWatcher = {
        signal,
        onNearEnd: () => tell(call, { state: "preload-next-stream" }),
        onEnd: () => {
            if (!signal.aborted) end(call)
        },
    }
    const close = openStream(call, request, file, "torrent", watcher)
    if (streams.current) streams.current.close = close
    await takeTime(openingTime(file) + 500, signal)
    remember(call, request, torrent)
    tell(call, { state: "started-playing" })
    reportPlaylistEpisodePlaying(call)
    await reportTorrentStatus(call, signal)
}

/**
 * Reports the torrent's status every second until the stream ends. When the download is complete, the torrent only
 * uploads.
 */
async function reportTorrentStatus(call: Call, signal: AbortSignal) {
    for (let progress = 0; ; progress = Math.min(100, progress + SHARE)) {
        const data = {
            seeders: 64,
            downloadSpeed: progress === 100 ? "" : `${readableSize(SPEED)}/s`,
            uploadSpeed: `${readableSize(SPEED / 12)}/s`,
            progressPercentage: progress,
        }
        tell(call, { state: "status", data })
        await takeTime(1000, signal)
    }
}

/** If the torrent contains several episodes, remembers it for the anime's next episodes. */
function remember(call: Call, request: TorrentstreamStartStreamRequest, torrent: SelectedTorrent) {
    if (!torrent.isBatch) return
    const anime = findAnime(call.state, request.mediaId)
    const releases = findReleases(anime, torrent.provider ?? "")
    const metadata = releases.find((release) => release.torrent.infoHash === torrent.infoHash)?.metadata
    const { batchEpisodeFiles } = request
    call.state.get(torrentStreams).history.set(request.mediaId, { torrent, metadata, batchEpisodeFiles })
}

function end(call: Call) {
    const streams = call.state.get(torrentStreams)
    streams.current?.control.abort()
    streams.current = undefined
    tell(call, { state: "stopped" })
}

function stop(call: Call) {
    const close = call.state.get(torrentStreams).current?.close
    end(call)
    close?.()
}

export const torrentstreamOperations: Operations<"TORRENTSTREAM"> = {
    GetTorrentstreamSettings: ({ state }) => state.get(torrentstreamSettings),
    SaveTorrentstreamSettings: (call, { settings }: SaveTorrentstreamSettingsRequest) =>
        saveSettings(call, torrentstreamSettings, settings),
    GetTorrentstreamTorrentFilePreviews: ({ state }, request: GetTorrentstreamTorrentFilePreviewsRequest) =>
        previewFiles(findAnime(state, Number(request.media.id)), request.torrent, request.episodeNumber),
    TorrentstreamStartStream: start,
    TorrentstreamStopStream: stop,
    TorrentstreamDropTorrent: stop,
    GetTorrentstreamBatchHistory: ({ state }, { mediaId }: GetTorrentstreamBatchHistoryRequest) =>
        state.get(torrentStreams).history.get(mediaId) ?? {},
    DeleteTorrentstreamBatchHistory({ state }, { mediaId }: DeleteTorrentstreamBatchHistoryRequest) {
        state.get(torrentStreams).history.delete(mediaId)
    },
}
