/*
 * Simulates a debrid service that downloads torrents, and the server's copying of their files to
 * its own disk. The service's progress isn't stored but computed from the clock whenever it is
 * read, so it needs no timer. Copies do need one: `queueDownload` marks a torrent and starts a
 * shared interval, which advances one copy per second and stops when none is left. A finished copy
 * adds its episodes to the server's disk.
 */
import type { DebridTorrentItem } from "@/core/records/debrid"
import type { AnimeTorrent } from "@/core/records/torrent"
import { episodeFiles, fileSize, type SampleFile } from "../library/local-files"
import { readableSize } from "../library/readable-size"
import { findReleases } from "../library/releases"
import { airedEpisodes, type SampleAnime } from "../library/sample-library"
import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { addEpisodesToDisk } from "./new-files"

interface DebridTorrent {
    id: string
    name: string
    addedAt: number
    files: SampleFile[]
    /** Time in ms that the service takes to download the torrent. */
    duration: number
    /**
     * Time at which progress stopped. While it is set, the completion stays at the value it had
     * then.
     */
    pausedAt?: number
    isSeeding: boolean
    /** True if the service reports a status that the server doesn't know. */
    isOther: boolean
    /** Set while a copy to the server's own disk is queued or in progress. `done` is in bytes. */
    copy?: { destination: string; done: number }
}

const MINUTE = 60_000
const DURATION = 0.6 * MINUTE
/** Speed at which the server copies files from the debrid service, in bytes per second. */
const COPY_SPEED = 60_000_000

/** Returns the initial torrents of the debrid service, newest first. */
export function debridTorrents(state: ServerState): DebridTorrent[] {
    const ended = state
        .get(sampleLibrary)
        .anime.filter(({ media }) => media.status === "FINISHED" && media.format === "TV")
    // Every further torrent is 300 minutes older than the one before, which gives the order newest
    // first. The first four get special states below; the rest were added long enough ago to be
    // complete. An anime without a release is skipped, and the following ones move up.
    const [loading, paused, seeding, other, ...completed] = ended.slice(10, 17).flatMap((anime, index) => {
        const [release] = findReleases(anime, "tidewire", index % 2 ? undefined : 1)
        return release ? [createTorrent(anime, release.torrent, Date.now() - (3 + index * 300) * MINUTE)] : []
    })
    // Added 3 minutes ago with a duration of 8 minutes, the first torrent starts at 37% and is
    // still loading.
    if (loading) loading.duration = 8 * MINUTE
    // If no anime was skipped, this one was added 303 minutes ago. Out of 800 minutes, that
    // freezes it at 37%.
    if (paused) Object.assign(paused, { pausedAt: Date.now(), duration: 800 * MINUTE })
    if (seeding) seeding.isSeeding = true
    if (other) Object.assign(other, { isOther: true, pausedAt: Date.now(), duration: 2600 * MINUTE })
    return [loading, paused, seeding, other, ...completed].filter((torrent) => torrent !== undefined)
}

/**
 * Builds a torrent that starts downloading at `addedAt`. A batch contains all episodes aired so
 * far, other torrents a single one, where numbers below 1 count as episode 1. The ID is the start
 * of the info hash, or the time if there is no hash.
 */
function createTorrent(anime: SampleAnime, torrent: AnimeTorrent, addedAt = Date.now()): DebridTorrent {
    const episode = Math.max(1, Number(torrent.episodeNumber))
    return {
        id: torrent.infoHash?.slice(0, 10) ?? String(addedAt),
        name: torrent.name ?? "",
        addedAt,
        files: torrent.isBatch ? episodeFiles(anime, 1, airedEpisodes(anime.media)) : episodeFiles(anime, episode),
        duration: DURATION,
        isSeeding: false,
        isOther: false,
    }
}

/**
 * Share of the download that is done: 18 seconds after adding, a torrent with the default 36
 * seconds is at 0.5. The cap makes a finished torrent exactly 1, which other functions test with
 * `===`.
 */
const readCompletion = ({ addedAt, duration, pausedAt = Date.now() }: DebridTorrent) =>
    Math.min(1, (pausedAt - addedAt) / duration)

const totalSize = ({ files }: DebridTorrent) => files.reduce((total, file) => total + fileSize(file), 0)

/**
 * The order of the checks matters. A torrent with an unknown status also has `pausedAt` set, so
 * "other" has to be tested before "paused".
 */
function readStatus(torrent: DebridTorrent, isReady: boolean): DebridTorrentItem["status"] {
    const { pausedAt, isSeeding, isOther } = torrent
    if (isOther) return "other"
    if (pausedAt) return "paused"
    if (!isReady) return "downloading"
    return isSeeding ? "seeding" : "completed"
}

export function describeTorrent(torrent: DebridTorrent): DebridTorrentItem {
    const { id, name, addedAt, duration, copy } = torrent
    const completion = readCompletion(torrent)
    const status = readStatus(torrent, completion === 1)
    const isLoading = status === "downloading"
    // The time left is rounded up: at 37.5% of 8 minutes, 300 seconds remain, shown as "5m 0s".
    // The percentage is rounded down instead, so 100 appears only once the torrent is ready.
    const secondsLeft = Math.ceil(((1 - completion) * duration) / 1000)
    return {
        id,
        name,
        status,
        completionPercentage: Math.floor(completion * 100),
        speed: `${readableSize(isLoading ? totalSize(torrent) / (duration / 1000) : 0)}/s`,
        eta: isLoading ? `${Math.floor(secondsLeft / 60)}m ${secondsLeft % 60}s` : "",
        added: new Date(addedAt).toISOString(),
        isReady: completion === 1,
        isDownloadingLocally: Boolean(copy?.done),
        isQueuedForLocalDownload: copy?.done === 0,
    }
}

/**
 * Adds a torrent to the debrid service. After the service has downloaded the torrent, the server copies the files to
 * its own disk.
 */
export function addTorrent(call: Call, anime: SampleAnime, torrent: AnimeTorrent, destination: string) {
    const added = createTorrent(anime, torrent)
    // Goes to the front to keep the newest first, and must be in the list before `queueDownload`
    // looks for its ID.
    call.state.get(debridTorrents).unshift(added)
    queueDownload(call, added.id, destination)
}

const debridCopies = () => ({ timer: undefined as NodeJS.Timeout | undefined })

export function queueDownload(call: Call, id: string | null | undefined, destination: string) {
    const torrent = call.state.get(debridTorrents).find((each) => each.id === id)
    if (!torrent) throw new RequestFailure(404, `The service has no torrent ${id}`)
    // A second request for the same torrent keeps the running copy, with its progress and its
    // first destination. The timer below is likewise created only if none is running.
    torrent.copy ??= { destination, done: 0 }
    call.state.get(debridCopies).timer ??= setInterval(continueCopying, 1000, call).unref()
}

/** Runs every second while copies are queued or in progress. Copies one torrent at a time. */
function continueCopying(call: Call) {
    const waiting = call.state.get(debridTorrents).filter(({ copy }) => copy)
    if (!waiting.length) {
        const copies = call.state.get(debridCopies)
        clearInterval(copies.timer)
        // Without this reset, `queueDownload` would take the stopped timer for a running one and
        // never start another.
        copies.timer = undefined
    }
    // Copies wait until the service has the whole torrent. If none is ready, the interval keeps
    // running and tries again.
    const torrent = waiting.find((each) => readCompletion(each) === 1)
    if (!torrent?.copy) return
    // A torrent of 150 MB takes three rounds: 60, 120, then 150, where the cap prevents
    // overshooting.
    torrent.copy.done = Math.min(totalSize(torrent), torrent.copy.done + COPY_SPEED)
    if (torrent.copy.done < totalSize(torrent)) return tellProgress(call, torrent, "downloading")
    // Progress is told before the copy is removed, because `tellProgress` reads the copied bytes
    // from it.
    tellProgress(call, torrent, "completed")
    torrent.copy = undefined
    addEpisodesToDisk(call, torrent.files)
}

function tellProgress({ push }: Call, torrent: DebridTorrent, status: string) {
    push("debrid-download-progress", {
        itemID: torrent.id,
        status,
        totalBytes: readableSize(torrent.copy?.done ?? 0),
        totalSize: readableSize(totalSize(torrent)),
    })
}

/**
 * Does nothing if the torrent is unknown or isn't being copied, so it can be called before any
 * deletion. The progress is dropped, and a new request starts at 0.
 */
export function cancelDownload(call: Call, id: string | null | undefined) {
    const torrent = call.state.get(debridTorrents).find((each) => each.id === id)
    if (!torrent?.copy) return
    tellProgress(call, torrent, "cancelled")
    torrent.copy = undefined
}
