/*
 * Answers the debrid operations: settings, the service's torrents and streaming from it. Torrent
 * operations delegate to the simulated service, while a stream is run here. Starting one cancels
 * the one before, selects a torrent and a file, and then leaves `load` to report progress in the
 * background. One abort controller per stream, kept in the state, links these steps, so that
 * cancelling stops whichever is under way.
 */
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
import type { SampleFile } from "../library/local-files"
import { isOfOddGroup } from "../library/odd-releases"
import { previewFiles } from "../library/releases"
import type { Call, Operations } from "../operation"
import { findAnime } from "./anime"
import { addTorrent, cancelDownload, debridTorrents, describeTorrent, queueDownload } from "./debrid-torrents"
import { reportPlaylistEpisodePlaying } from "./playlist-playback"
import { openStream, pickFile } from "./stream-opening"
import { logStreamFailure, type SelectedTorrent, selectTorrent, takeTime } from "./stream-selection"
import { debridSettings, dummyDebridSettings, saveSettings } from "./streaming-settings"

const debridStream = () => ({ current: undefined as AbortController | undefined })

/** Responds as soon as the torrent is selected. Further progress is reported through the socket. */
async function startStream(call: Call, request: DebridStartStreamRequest) {
    // There is one current stream at a time. The old one has to be aborted before its controller
    // is replaced, as nothing could reach it afterwards.
    cancelStream(call)
    const control = new AbortController()
    call.state.get(debridStream).current = control
    const { signal } = control
    try {
        const torrent = await selectTorrent(call, request, signal)
        const file = pickFile(call, request, torrent, ({ fileId }) => fileId === request.fileId)
        // `load` isn't awaited, which is why the response doesn't wait for the download. Its
        // promise goes to `logStreamFailure`, because an error in it can no longer reach the
        // caller.
        logStreamFailure(signal, load(call, request, torrent, file, signal))
    } catch (error) {
        // An error after an abort is the expected end of a cancelled stream and isn't passed on.
        // Any other error fails the request.
        if (!signal.aborted) throw error
    }
}

async function load(
    call: Call,
    request: DebridStartStreamRequest,
    torrent: SelectedTorrent,
    file: SampleFile,
    signal: AbortSignal,
) {
    const tell = (status: string, message: string) =>
        call.push("debrid-stream-state", { status, message, torrentName: torrent.name })
    // Six steps, from 0% to 100%. The wait receives the signal, so that cancelling can end the
    // loop between two messages.
    for (let percent = 0; percent <= 100; percent += 20) {
        tell("downloading", `Downloading torrent... ${percent}%`)
        await takeTime(600, signal)
        // Checked after the wait, so a refused torrent reports 0% first and then fails without
        // opening a stream.
        if (isOfOddGroup(torrent, "refusedByDebrid")) return tell("failed", "The debrid service refuses this torrent")
    }
    tell("ready", "Ready to stream")
    // The signal is handed on, so that a later cancellation can still reach the opened stream.
    openStream(call, request, file, "debrid", { signal })
    reportPlaylistEpisodePlaying(call)
}

const cancelStream = ({ state }: Call) => state.get(debridStream).current?.abort()

export const debridOperations: Operations<"DEBRID"> = {
    GetDebridSettings: ({ state }) => state.get(debridSettings),
    SaveDebridSettings: (call, { settings }: SaveDebridSettingsRequest) => saveSettings(call, debridSettings, settings),
    GetDummyDebridSettings: ({ state }) => state.get(dummyDebridSettings),
    SaveDummyDebridSettings: (call, { settings }: SaveDummyDebridSettingsRequest) =>
        saveSettings(call, dummyDebridSettings, settings),
    DebridAddTorrents(call, { torrents, destination, media }: DebridAddTorrentsRequest) {
        const anime = findAnime(call.state, Number(media.id))
        // All torrents of a request belong to the same anime. Each goes to the front of the list,
        // so the last one ends up first.
        for (const torrent of torrents) addTorrent(call, anime, torrent, destination)
    },
    DebridGetTorrents: ({ state }) => state.get(debridTorrents).map(describeTorrent),
    DebridDownloadTorrent: (call, { torrentItem, destination }: DebridDownloadTorrentRequest) =>
        queueDownload(call, torrentItem.id, destination),
    DebridCancelDownload: (call, { itemID }: DebridCancelDownloadRequest) => cancelDownload(call, itemID),
    DebridDeleteTorrent(call, { torrentItem }: DebridDeleteTorrentRequest) {
        // A copy in progress must be cancelled while the torrent is still in the list, since
        // `cancelDownload` finds it there and tells the client.
        cancelDownload(call, torrentItem.id)
        const torrents = call.state.get(debridTorrents)
        // The array itself is what the state holds, so its contents are replaced in place instead
        // of assigning a new array. The filter runs before `splice` empties it.
        torrents.splice(0, torrents.length, ...torrents.filter(({ id }) => id !== torrentItem.id))
    },
    DebridGetTorrentFilePreviews: ({ state }, request: DebridGetTorrentFilePreviewsRequest) =>
        previewFiles(findAnime(state, Number(request.media.id)), request.torrent, request.episodeNumber),
    DebridStartStream: startStream,
    DebridCancelStream: cancelStream,
}
