/*
 * Lists, adds and controls the torrents of a simulated torrent client. They live in one array in
 * the server state, whose order is the queue. Requests to download and magnet links both end in
 * `add`, while actions on an existing torrent look it up by hash and change it in place.
 * `updateTorrents` runs after an addition, and before the list is read or an action is applied.
 */
import type { AnimeTorrent } from "@/core/records/torrent"
import type {
    TorrentClientActionRequest,
    TorrentClientAddMagnetFromRuleRequest,
    TorrentClientDownloadRequest,
    TorrentClientGetFilesRequest,
} from "@/core/records/torrent-client"
import { episodeFiles } from "../library/local-files"
import { findReleases, holdsSeveralEpisodes, previewFiles } from "../library/releases"
import {
    type ClientTorrent,
    createTorrent,
    describeDetails,
    describeTorrent,
    toTorrentFiles,
} from "../library/torrents"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { findAnime } from "./anime"
import { downloadQueued } from "./auto-downloader"
import { serverSettings } from "./stored-settings"
import { readSpeed, readStatuses, torrentClient, updateTorrents } from "./torrent-queue"

/**
 * The hash identifies a torrent. If it is already in the list, the new object is dropped and the
 * existing one keeps its state.
 */
function add(call: Call, torrent: ClientTorrent) {
    const { torrents } = call.state.get(torrentClient)
    if (!torrents.some(({ hash }) => hash === torrent.hash)) torrents.push(torrent)
    updateTorrents(call)
}

function addMagnet(call: Call, magnet: string, given: Partial<ClientTorrent>) {
    // Takes the name from the `dn` parameter: `dn=My+Show%2001` becomes "My Show 01". Pluses are
    // replaced before decoding, because a real plus is written as `%2B` and would otherwise turn
    // into a space. A magnet link reveals no files, so the list is empty.
    const [, name = "Unnamed"] = /[?&]dn=([^&]+)/.exec(magnet) ?? []
    add(call, createTorrent(decodeURIComponent(name.replaceAll("+", " ")), [], given))
}

/**
 * A null hash, from a query without one, matches no torrent and also leads to the 404.
 */
function find(state: ServerState, hash: string | null): ClientTorrent {
    const torrent = state.get(torrentClient).torrents.find((each) => each.hash === hash)
    if (!torrent) throw new RequestFailure(404, `There is no torrent ${hash}`)
    return torrent
}

/**
 * The first switch handles the actions that need no existing torrent, and returns. The others
 * continue to `find`, which fails for an unknown hash, so a new action without a hash belongs in
 * the first switch.
 */
function act(call: Call, request: TorrentClientActionRequest) {
    const client = call.state.get(torrentClient)
    updateTorrents(call)
    switch (request.action) {
        case "pause-all":
        case "resume-all":
            for (const torrent of client.torrents) torrent.isPaused = request.action === "pause-all"
            return
        case "set-limits": {
            const { downloadLimit, uploadLimit } = request
            const limits = { tovarinDownloadLimit: downloadLimit, tovarinUploadLimit: uploadLimit }
            const settings = call.state.get(serverSettings)
            // Only the two limits change. The other torrent settings are copied over.
            settings.torrent = { ...settings.torrent, ...limits }
            return
        }
        case "add-magnet":
            return addMagnet(call, request.magnet, { folder: request.dir })
    }
    const torrent = find(call.state, request.hash)
    switch (request.action) {
        case "pause":
            torrent.isPaused = true
            return
        case "resume":
            torrent.isPaused = false
            torrent.error = undefined
            return
        case "remove":
            // Assigns a new array, so an array that was read from the client earlier still
            // contains the torrent.
            client.torrents = client.torrents.filter((each) => each !== torrent)
            return
        case "queue-up":
            return moveInQueue(client.torrents, torrent, -1)
        case "queue-down":
            return moveInQueue(client.torrents, torrent, 1)
        case "force-start":
            torrent.forceStart = request.value
            return
        case "set-sequential":
            torrent.sequential = request.value
            return
        case "rename":
            torrent.name = request.name
            return
        case "move-storage":
            torrent.folder = request.dir
            return
        case "set-file-priority": {
            const file = torrent.files[request.index]
            // An index outside the file list is ignored.
            if (file) file.priority = request.priority
            return
        }
        case "add-tracker":
            torrent.trackers.push(request.tracker)
            return
        case "remove-tracker":
            torrent.trackers = torrent.trackers.filter((tracker) => tracker !== request.tracker)
            return
    }
}

/**
 * Moves a torrent by one place up (-1) or down (1), and does nothing at the ends of the queue. In
 * A, B, C, moving C up gives place 1: removing C leaves A, B, and inserting it at 1 gives A, C, B.
 * The place must be calculated before the removal, while `indexOf` still finds the torrent.
 */
function moveInQueue(torrents: ClientTorrent[], torrent: ClientTorrent, places: number) {
    const place = torrents.indexOf(torrent) + places
    if (place < 0 || place >= torrents.length) return
    torrents.splice(torrents.indexOf(torrent), 1)
    torrents.splice(place, 0, torrent)
}

/**
 * Puts the torrent that was added last first.
 */
const byAge = (one: ClientTorrent, other: ClientTorrent) => other.addedAt.getTime() - one.addedAt.getTime()
const byName = (one: ClientTorrent, other: ClientTorrent) => one.name.localeCompare(other.name)

const ORDERS: Record<string, (one: ClientTorrent, other: ClientTorrent) => number> = {
    newest: byAge,
    oldest: (one, other) => byAge(other, one),
    name: byName,
    "name-desc": (one, other) => byName(other, one),
    // Sorting is stable, so treating all as equal keeps the order of the array, which is the
    // queue.
    queue: () => 0,
}

function download(call: Call, request: TorrentClientDownloadRequest, torrent: AnimeTorrent) {
    const { media, smartSelect, deselect, destination } = request
    const anime = findAnime(call.state, Number(media.id))
    const isBatch = holdsSeveralEpisodes(torrent)
    // A batch covers episodes 1 to the anime's count, or only 1 if the count is unknown. Another
    // torrent covers a single episode, so for number 7 both ends of the range are 7.
    const last = isBatch ? (anime.media.episodes ?? 1) : Math.max(1, torrent.episodeNumber ?? 1)
    const files = toTorrentFiles(episodeFiles(anime, isBatch ? 1 : last, last))
    for (const [index, file] of files.entries()) {
        // Smart selection takes precedence and keeps only the missing episodes. Otherwise
        // `deselect` names positions in the file list: with indices 0 and 2 of three files, only
        // the second is wanted. Unwanted files stay in the list with priority 0, so positions
        // don't shift.
        const isWanted = smartSelect.enabled
            ? smartSelect.missingEpisodeNumbers.includes(file.episode?.metadata.episode ?? 0)
            : !(deselect?.enabled && deselect.indices.includes(index))
        if (!isWanted) file.priority = 0
    }
    const name = torrent.name ?? ""
    // The info hash becomes the torrent's hash if there is one, so `add` ignores a second download
    // of the same torrent.
    add(call, createTorrent(name, files, { folder: destination, ...(torrent.infoHash && { hash: torrent.infoHash }) }))
}

/**
 * Lists a torrent's files. The request doesn't contain the anime, so the anime is found by the torrent's name and hash.
 */
function listFiles(state: ServerState, torrent: AnimeTorrent): string[] {
    const { name = "", provider, isBatch, infoHash } = torrent
    const episode = Math.max(1, Number(torrent.episodeNumber))
    // Narrows the anime down by title, then generates their releases again and compares hashes.
    // This relies on `findReleases` giving the same hashes for the same arguments. Batches are
    // searched without an episode number.
    const anime = state
        .get(sampleLibrary)
        .anime.filter(({ media }) => name?.includes(media.title.romaji))
        .find((each) =>
            findReleases(each, provider ?? "", isBatch ? undefined : episode).some(
                (release) => release.torrent.infoHash === infoHash,
            ),
        )
    // For a torrent that belongs to no sample anime, a single video with the torrent's name is
    // listed.
    return anime ? previewFiles(anime, torrent, episode).map(({ path }) => path ?? "") : [`${name}.mkv`]
}

export const torrentClientOperations: Operations<"TORRENT_CLIENT"> = {
    GetActiveTorrentList(call) {
        updateTorrents(call)
        // Without these parameters, all categories are listed, newest first.
        const [category, sort] = ["category", "sort"].map((name) => call.query.get(name))
        const places = call.state.get(torrentClient).torrents
        const speed = readSpeed(call.state)
        const statuses = readStatuses(call.state)
        // Filtering and sorting work on copies, so the queue isn't disturbed. The place is looked
        // up in the full array: the third torrent in the queue reports 2 even if it is the only
        // one shown.
        return places
            .filter((torrent) => !category || torrent.category === category)
            .toSorted(ORDERS[sort || "newest"])
            .map((torrent) =>
                describeTorrent(torrent, statuses.get(torrent) ?? "stopped", places.indexOf(torrent), speed),
            )
    },
    TorrentClientAction: act,
    GetBuiltInTorrentDetails: ({ state, query }) => describeDetails(find(state, query.get("hash"))),
    TorrentClientGetFiles: ({ state }, { torrent }: TorrentClientGetFilesRequest) => listFiles(state, torrent),
    TorrentClientDownload(call, request: TorrentClientDownloadRequest) {
        for (const torrent of request.torrents) download(call, request, torrent)
    },
    TorrentClientAddMagnetFromRule: (call, request: TorrentClientAddMagnetFromRuleRequest) =>
        downloadQueued(call, request),
}
