/*
 * Chooses the torrent for a requested stream, and provides the waiting and error logging for tasks
 * that a stream can abort. `selectTorrent` returns the user's torrent at once, or ranks the
 * releases of the running provider extensions and reports its progress to the client between two
 * waits. The stream's `AbortSignal` connects the functions: an abort rejects `takeTime`, which
 * ends the selection, and `logStreamFailure` then stays silent.
 */
import type { AnimeTorrent } from "@/core/records/torrent"
import type { StreamCandidate, StreamPlaybackType } from "@/core/records/torrent-stream"
import { findReleases, type Release } from "../library/releases"
import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import { findAnime } from "./anime"
import { runningExtensions } from "./installed-extensions"

const CANDIDATES = 4

export interface StreamRequest {
    mediaId: number
    episodeNumber: number
    torrent?: AnimeTorrent
    autoSelect: boolean
    playbackType: StreamPlaybackType
}

/**
 * The name is required here, so callers can use it in messages without a check.
 */
export type SelectedTorrent = AnimeTorrent & { name: string }

/** Simulates a step that takes `time` ms. Rejects if the stream is stopped. */
export function takeTime(time: number, signal: AbortSignal): Promise<void> {
    return new Promise((resolve, reject) => {
        // A signal that has already been aborted doesn't fire the event again, so without this
        // check the wait would end normally.
        if (signal.aborted) return reject(signal.reason)
        const stop = () => reject(signal.reason)
        signal.addEventListener("abort", stop, { once: true })
        const end = () => {
            // One signal can outlast many waits, so each wait takes its listener away.
            signal.removeEventListener("abort", stop)
            resolve()
        }
        // An abort doesn't clear the timer, but resolving a rejected promise later has no effect.
        // `unref` lets the process exit while a wait is pending.
        setTimeout(end, time).unref()
    })
}

/** Logs the error of a task that continues after the response was sent, unless the stream was stopped. */
export function logStreamFailure(signal: AbortSignal, work: Promise<void>) {
    work.catch((error) => {
        // The signal is read when the error arrives, so an abort after this function was called
        // counts too.
        if (!signal.aborted) console.error("A stream has failed", error)
    })
}

/** Returns the torrent that the user selected, or the one with the most seeders. */
export async function selectTorrent(call: Call, request: StreamRequest, signal: AbortSignal): Promise<SelectedTorrent> {
    if (request.torrent && !request.autoSelect) return { ...request.torrent, name: request.torrent.name ?? "" }
    const anime = findAnime(call.state, request.mediaId)
    const found = runningExtensions(call.state, "anime-torrent-provider")
        .flatMap(({ id }) => findReleases(anime, id, request.episodeNumber))
        .sort((one, other) => other.torrent.seeders - one.torrent.seeders)
        .slice(0, CANDIDATES)
    const [best] = found
    // Thrown before the first message, so the client sees no selection that starts and never ends.
    if (!best) throw new RequestFailure(404, "No torrents found for this episode")

    const tell = (active: boolean, stepDetail: string, status: StreamCandidate["status"]) =>
        call.push("stream-auto-select-status", {
            active,
            stepDetail,
            mediaTitle: anime.media.title.userPreferred,
            episode: request.episodeNumber,
            candidates: found.map((each) => describeCandidate(each, each === best ? status : "waiting")),
        })
    try {
        tell(true, "Comparing torrents...", "waiting")
        await takeTime(1200, signal)
        tell(true, "Checking the best torrent...", "analyzing")
        await takeTime(1200, signal)
    } finally {
        // Also runs after an abort, so that the client is told that the selection is no longer
        // active.
        tell(false, "Torrent selected", "selected")
    }
    return best.torrent
}

const describeCandidate = ({ torrent }: Release, status: StreamCandidate["status"]): StreamCandidate => ({
    name: torrent.name,
    provider: torrent.provider,
    score: torrent.seeders,
    status,
})
