import type {
    DeleteTorrentstreamBatchHistoryRequest,
    GetTorrentstreamBatchHistoryRequest,
    GetTorrentstreamTorrentFilePreviewsRequest,
    SaveTorrentstreamSettingsRequest,
    TorrentstreamBatchHistory,
    TorrentstreamStartStreamRequest,
    TorrentstreamStateMessage,
} from "@/core/records/torrent-stream"
import { readableSize } from "../library/readable-size"
import { findReleases, previewFiles } from "../library/releases"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { findAnime } from "./anime"
import { tellOfPlaying } from "./playlist-playback"
import { canPlay, NO_VIDEO, selectTorrent, takeTime } from "./stream-selection"
import { saveSettings, torrentstreamSettings } from "./streaming-settings"

/** Of an episode, each second. */
const SHARE = 1.5
const SPEED = 9_400_000

const torrentStreams = () => ({
    /** The request whose stream runs. */
    current: undefined as TorrentstreamStartStreamRequest | undefined,
    history: new Map<number, TorrentstreamBatchHistory>(),
})

const tell = ({ push }: Call, message: TorrentstreamStateMessage) => push("torrentstream-state", message)

async function start(call: Call, request: TorrentstreamStartStreamRequest) {
    const streams = call.state.get(torrentStreams)
    if (request.preload) return
    streams.current = request
    const isCurrent = () => streams.current === request

    tell(call, { state: "loading", data: { state: "SEARCHING_TORRENTS", torrentBeingLoaded: "" } })
    try {
        const torrent = await selectTorrent(call, request)
        for (const state of ["ADDING_TORRENT", "CHECKING_TORRENT", "SENDING_STREAM_TO_MEDIA_PLAYER"]) {
            if (!isCurrent()) return
            tell(call, { state: "loading", data: { state, torrentBeingLoaded: torrent.name } })
            await takeTime(900)
        }
        remember(call, request, torrent)
        if (!canPlay(request)) throw new RequestFailure(404, NO_VIDEO)
    } catch (error) {
        tell(call, { state: "loading-failed" })
        throw error
    }
    if (isCurrent()) play(call, isCurrent)
}

/** The server's own media player plays; the torrent goes on until all of it is there. */
async function play(call: Call, isCurrent: () => boolean) {
    tell(call, { state: "loaded" })
    await takeTime(800)
    if (isCurrent()) {
        tell(call, { state: "started-playing" })
        tellOfPlaying(call)
    }
    for (let progress = 0; isCurrent(); progress = Math.min(100, progress + SHARE)) {
        const isDone = progress === 100
        const data = {
            seeders: 64,
            downloadSpeed: isDone ? "" : `${readableSize(SPEED)}/s`,
            uploadSpeed: `${readableSize(SPEED / 12)}/s`,
            progressPercentage: progress,
        }
        tell(call, { state: "status", data })
        await takeTime(1000)
    }
}

function remember(call: Call, request: TorrentstreamStartStreamRequest, torrent: TorrentstreamBatchHistory["torrent"]) {
    const anime = findAnime(call.state, request.mediaId)
    const releases = findReleases(anime, torrent?.provider ?? "", torrent?.isBatch ? undefined : request.episodeNumber)
    const metadata = releases.find((release) => release.torrent.infoHash === torrent?.infoHash)?.metadata
    const { batchEpisodeFiles } = request
    call.state.get(torrentStreams).history.set(request.mediaId, { torrent, metadata, batchEpisodeFiles })
}

function stop(call: Call) {
    call.state.get(torrentStreams).current = undefined
    tell(call, { state: "stopped" })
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
