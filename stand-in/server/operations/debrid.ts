import type {
    DebridAddTorrentsRequest,
    DebridCancelDownloadRequest,
    DebridDeleteTorrentRequest,
    DebridDownloadTorrentRequest,
    DebridGetTorrentFilePreviewsRequest,
    DebridStartStreamRequest,
    SaveDebridSettingsRequest,
    SaveDummyDebridSettingsRequest,
} from "@/core/records/debrid"
import { previewFiles } from "../library/releases"
import type { Call, Operations } from "../operation"
import { findAnime } from "./anime"
import { addTorrent, cancelDownload, debridTorrents, describeTorrent, queueDownload } from "./debrid-torrents"
import { canPlay, NO_VIDEO, selectTorrent, takeTime } from "./stream-selection"
import { debridSettings, dummyDebridSettings, saveSettings } from "./streaming-settings"

const debridStream = () => ({ current: undefined as DebridStartStreamRequest | undefined })

async function startStream(call: Call, request: DebridStartStreamRequest) {
    const stream = call.state.get(debridStream)
    stream.current = request
    const { name: torrentName } = await selectTorrent(call, request)
    const tell = (status: string, message: string) => call.push("debrid-stream-state", { status, message, torrentName })
    for (let percent = 0; percent <= 100; percent += 20) {
        if (stream.current !== request) return
        tell("downloading", `Downloading torrent... ${percent}%`)
        await takeTime(600)
    }
    if (stream.current !== request) return
    if (canPlay(request)) tell("ready", "Ready to stream")
    else tell("failed", NO_VIDEO)
}

export const debridOperations: Operations<"DEBRID"> = {
    GetDebridSettings: ({ state }) => state.get(debridSettings),
    SaveDebridSettings: (call, { settings }: SaveDebridSettingsRequest) => saveSettings(call, debridSettings, settings),
    GetDummyDebridSettings: ({ state }) => state.get(dummyDebridSettings),
    SaveDummyDebridSettings: (call, { settings }: SaveDummyDebridSettingsRequest) =>
        saveSettings(call, dummyDebridSettings, settings),
    DebridAddTorrents(call, { torrents, destination, media }: DebridAddTorrentsRequest) {
        const anime = findAnime(call.state, Number(media.id))
        for (const torrent of torrents) addTorrent(call, anime, torrent, destination)
    },
    DebridGetTorrents: ({ state }) => state.get(debridTorrents).map(describeTorrent),
    DebridDownloadTorrent: (call, { torrentItem, destination }: DebridDownloadTorrentRequest) =>
        queueDownload(call, torrentItem.id, destination),
    DebridCancelDownload: (call, { itemID }: DebridCancelDownloadRequest) => cancelDownload(call, itemID),
    DebridDeleteTorrent(call, { torrentItem }: DebridDeleteTorrentRequest) {
        cancelDownload(call, torrentItem.id)
        const torrents = call.state.get(debridTorrents)
        torrents.splice(0, torrents.length, ...torrents.filter(({ id }) => id !== torrentItem.id))
    },
    DebridGetTorrentFilePreviews: ({ state }, request: DebridGetTorrentFilePreviewsRequest) =>
        previewFiles(findAnime(state, Number(request.media.id)), request.torrent, request.episodeNumber),
    DebridStartStream: startStream,
    DebridCancelStream({ state }) {
        state.get(debridStream).current = undefined
    },
}
