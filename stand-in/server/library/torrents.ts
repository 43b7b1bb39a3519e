import { createHash } from "node:crypto"
import type { BuiltInTorrentDetails, TorrentClientTorrent, TorrentFilePriority } from "@/core/records/torrent-client"
import { episodeFiles, fileSize, incompleteAnime, type SampleFile } from "./local-files"
import { readableSize } from "./readable-size"
import type { SampleAnime, SampleLibrary } from "./sample-library"

export interface ClientTorrent {
    hash: string
    name: string
    addedAt: Date
    folder: string
    category: string
    /** None until the torrent's metadata has arrived. */
    files: { path: string; length: number; priority: TorrentFilePriority; episode?: SampleFile }[]
    /** Bytes. */
    downloaded: number
    uploaded: number
    trackers: string[]
    isPaused: boolean
    forceStart: boolean
    sequential: boolean
    error?: string
}

export type TorrentStatus = NonNullable<TorrentClientTorrent["status"]>

const PEERS = ["qBittorrent/4.6.3", "Transmission 4.0.5", "libtorrent 2.0.10", ""]
const HOUR = 3_600_000

export function createTorrent(
    name: string,
    files: ClientTorrent["files"],
    given: Partial<ClientTorrent>,
): ClientTorrent {
    return {
        hash: createHash("sha1").update(name).digest("hex"),
        name,
        addedAt: new Date(),
        folder: "/downloads/complete",
        category: "",
        files,
        downloaded: 0,
        uploaded: 0,
        trackers: ["udp://tracker.example:6969/announce"],
        isPaused: false,
        forceStart: false,
        sequential: false,
        ...given,
    }
}

export const toTorrentFiles = (files: SampleFile[]): ClientTorrent["files"] =>
    files.map((file) => ({ path: file.name, length: fileSize(file), priority: 1, episode: file }))

/** One of each kind that a torrent client may show. */
export function createTorrents(library: SampleLibrary): ClientTorrent[] {
    const seeded = library.anime.filter((each) => each.localEpisodes > 2)
    const next = incompleteAnime(library)
        .slice(3, 8)
        .map((each, index) => fromEpisodes(each, each.localEpisodes + 1, index + 1, 0.83 - index * 0.2))
    const done = seeded.slice(6, 9).map((each, index) => fromEpisodes(each, 1, 30 * (index + 1), 1, each.localEpisodes))
    const [, , paused, , broken] = next
    if (paused) paused.isPaused = true
    if (broken) broken.error = "No space left on the disk"
    return [...next, ...done]
}

function fromEpisodes(anime: SampleAnime, first: number, hoursAgo: number, share: number, last?: number) {
    const files = toTorrentFiles(episodeFiles(anime, first, last))
    const length = totalLength({ files })
    const name = files.length > 1 ? `${anime.media.title.romaji} (1080p)` : (files[0]?.path ?? "")
    return createTorrent(name, files, {
        addedAt: new Date(Date.now() - hoursAgo * HOUR),
        category: "anime",
        downloaded: length * share,
        uploaded: length * share * (hoursAgo / 40),
    })
}

/** Files that are skipped don't count. */
export const totalLength = ({ files }: Pick<ClientTorrent, "files">) =>
    files.reduce((total, { length, priority }) => total + (priority ? length : 0), 0)

export const isDone = (torrent: ClientTorrent) => torrent.files.length > 0 && torrent.downloaded >= totalLength(torrent)

/** `speed` is in bytes a second. */
export function describeTorrent(
    torrent: ClientTorrent,
    status: TorrentStatus,
    queueIndex: number,
    speed: number,
): TorrentClientTorrent {
    const { hash, name, addedAt, folder, downloaded, uploaded, error, forceStart, sequential } = torrent
    const length = totalLength(torrent)
    const secondsLeft = Math.ceil((length - downloaded) / speed)
    const isLoading = status === "downloading"
    const isMoving = isLoading || status === "seeding"
    return {
        hash,
        name,
        status,
        progress: length ? Math.min(1, downloaded / length) : 0,
        size: readableSize(length),
        seeds: isMoving ? (hash.charCodeAt(0) % 40) + 3 : 0,
        peers: isMoving ? hash.charCodeAt(1) % 25 : 0,
        downSpeed: `${readableSize(isLoading ? speed : 0)}/s`,
        upSpeed: `${readableSize(isMoving ? speed / 14 : 0)}/s`,
        eta: isLoading && length ? `${Math.floor(secondsLeft / 60)}m ${secondsLeft % 60}s` : "",
        ratio: downloaded ? uploaded / downloaded : 0,
        addedAt: addedAt.toISOString(),
        contentPath: `${folder}/${name}`,
        error,
        forceStart,
        queueIndex,
        sequential,
    }
}

export function describeDetails(torrent: ClientTorrent): BuiltInTorrentDetails {
    const progress = Math.min(1, torrent.downloaded / Math.max(1, totalLength(torrent)))
    return {
        torrent: { downloaded: Math.round(torrent.downloaded), uploaded: Math.round(torrent.uploaded) },
        files: torrent.files.map(({ path, length, priority }, index) => ({
            index,
            path,
            length,
            priority,
            progress: priority ? progress : 0,
        })),
        trackers: torrent.trackers,
        peers: torrent.isPaused
            ? []
            : PEERS.map((client, index) => ({ address: `192.0.2.${index + 17}:6881`, client })),
    }
}
