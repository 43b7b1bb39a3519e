import { createTorrents } from "../library/sample-torrents"
import { type ClientTorrent, isDone, type TorrentStatus, totalLength, uploadOf } from "../library/torrents"
import type { Call } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"
import { addEpisodesToDisk } from "./new-files"
import { serverSettings } from "./stored-settings"

/** Download speed in bytes per second, unless the user has set a lower limit. */
const SPEED = 12_000_000
/** Time in ms until the files of a magnet link's torrent are known. Without a tracker, they stay unknown. */
const METADATA_TIME = 5000

export const torrentClient = (state: ServerState) => ({
    /** In queue order. */
    torrents: createTorrents(state.get(sampleLibrary)),
    updatedAt: Date.now(),
    /** Updates the torrents while one is being downloaded, even if no client requests them. */
    timer: undefined as NodeJS.Timeout | undefined,
    /** The torrent counts that were last sent to the clients, as JSON. */
    counts: "",
})

export function readSpeed(state: ServerState): number {
    const limit = state.get(serverSettings).torrent?.tovarinDownloadLimit
    return Math.min(SPEED, (limit || Number.POSITIVE_INFINITY) * 1000)
}

/** Returns the status of each torrent, in queue order. */
export function readStatuses(state: ServerState): Map<ClientTorrent, TorrentStatus> {
    let places = state.get(serverSettings).torrent?.tovarinMaxActiveDownloads || Number.POSITIVE_INFINITY
    const statuses = new Map<ClientTorrent, TorrentStatus>()
    for (const torrent of state.get(torrentClient).torrents) statuses.set(torrent, readStatus(torrent))
    return statuses

    function readStatus(torrent: ClientTorrent): TorrentStatus {
        if (torrent.error) return "error"
        if (torrent.isPaused) return "paused"
        if (isDone(torrent)) return "seeding"
        if (torrent.forceStart || !torrent.files.length) return "downloading"
        return places-- > 0 ? "downloading" : "queued"
    }
}

/** Updates the torrents' progress to the current time. */
export function updateTorrents(call: Call) {
    const client = call.state.get(torrentClient)
    const now = Date.now()
    const bytes = (readSpeed(call.state) * (now - client.updatedAt)) / 1000
    client.updatedAt = now
    for (const [torrent, status] of readStatuses(call.state)) {
        if (status === "seeding") torrent.uploaded += uploadOf(torrent, bytes)
        if (status !== "downloading") continue
        if (!torrent.files.length) {
            if (!torrent.trackers.length || now - torrent.addedAt.getTime() < METADATA_TIME) continue
            torrent.files = [{ path: `${torrent.name}.mkv`, length: 700_000_000, priority: 1 }]
        }
        torrent.downloaded = Math.min(totalLength(torrent), torrent.downloaded + bytes)
        if (isDone(torrent)) addEpisodesToDisk(call, wantedEpisodes(torrent))
    }
    const statuses = [...readStatuses(call.state).values()]
    tellCounts(call, statuses)
    if (statuses.includes("downloading")) {
        client.timer ??= setInterval(updateTorrents, 1000, call).unref()
    } else {
        clearInterval(client.timer)
        client.timer = undefined
    }
}

const wantedEpisodes = ({ files }: ClientTorrent) =>
    files.flatMap(({ episode, priority }) => (episode && priority ? [episode] : []))

function tellCounts({ state, push }: Call, statuses: TorrentStatus[]) {
    const client = state.get(torrentClient)
    const count = (status: TorrentStatus) => statuses.filter((each) => each === status).length
    const counts = { downloading: count("downloading"), paused: count("paused"), seeding: count("seeding") }
    if (client.counts === JSON.stringify(counts)) return
    client.counts = JSON.stringify(counts)
    push("active-torrent-count-updated", counts)
}
