/*
 * Models the torrents of a simulated client and converts them to the records that the application
 * expects. `createTorrent` fills in a `ClientTorrent`, and the describing functions derive
 * progress, speeds and peers from it without changing it. Several figures are calculated from the
 * hash, so they stay the same between calls.
 */
import { createHash } from "node:crypto"
import type { BuiltInTorrentDetails, TorrentClientTorrent, TorrentFilePriority } from "@/core/records/torrent-client"
import { fileSize, type SampleFile } from "./local-files"
import { readableSize } from "./readable-size"

export interface ClientTorrent {
    hash: string
    name: string
    addedAt: Date
    folder: string
    category: string
    /** Empty until the torrent's metadata has arrived. */
    files: { path: string; length: number; priority: TorrentFilePriority; episode?: SampleFile }[]
    /** Bytes. */
    downloaded: number
    /**
     * Bytes, possibly with a fraction, because `uploadOf` divides. `describeDetails` rounds the
     * number.
     */
    uploaded: number
    trackers: string[]
    isPaused: boolean
    forceStart: boolean
    sequential: boolean
    error?: string
}

export type TorrentStatus = NonNullable<TorrentClientTorrent["status"]>

const PEERS = ["qBittorrent/4.6.3", "Transmission 4.0.5", "libtorrent 2.0.10", ""]

/**
 * The hash depends on the name alone, so equal names give equal hashes. `given` is spread last and
 * therefore overrides any default, including the hash.
 */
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

/** Returns the size of all files that aren't skipped. */
export const totalLength = ({ files }: Pick<ClientTorrent, "files">) =>
    files.reduce((total, { length, priority }) => total + (priority ? length : 0), 0)

/**
 * Without the check for files, a torrent still waiting for metadata would count as done, since 0
 * bytes of 0 are downloaded. If all its files are skipped, a torrent is done immediately.
 */
export const isDone = (torrent: ClientTorrent) => torrent.files.length > 0 && torrent.downloaded >= totalLength(torrent)

/**
 * Uses the character code of the hash's second digit: "7" has code 55, which gives 5 peers. For
 * these, `uploadOf` turns 1,000,000 downloaded bytes into 2,500 uploaded ones. The result is at
 * most 24 and can be 0, in which case nothing is uploaded.
 */
const countPeers = ({ hash, files }: ClientTorrent) => (files.length ? hash.charCodeAt(1) % 25 : 0)

/**
 * Converts a number of downloaded bytes to the number that the torrent uploads in the same time. Also converts speeds.
 */
export const uploadOf = (torrent: ClientTorrent, download: number) => (countPeers(torrent) * download) / 2000

/** `speed` is in bytes per second. */
export function describeTorrent(
    torrent: ClientTorrent,
    status: TorrentStatus,
    queueIndex: number,
    speed: number,
): TorrentClientTorrent {
    const { hash, name, addedAt, folder, downloaded, uploaded, error, forceStart, sequential } = torrent
    const length = totalLength(torrent)
    // With 900 bytes left at 10 bytes per second this is 90, shown as "1m 30s". Only downloading
    // torrents with a known length show it.
    const secondsLeft = Math.ceil((length - downloaded) / speed)
    const isLoading = status === "downloading"
    // A seeding torrent still uploads in proportion to `speed`, although its download speed is
    // shown as 0.
    const isMoving = isLoading || status === "seeding"
    return {
        hash,
        name,
        status,
        progress: length ? Math.min(1, downloaded / length) : 0,
        size: readableSize(length),
        seeds: isMoving && length ? (hash.charCodeAt(0) % 40) + 3 : 0,
        peers: isMoving ? countPeers(torrent) : 0,
        downSpeed: `${readableSize(isLoading && length ? speed : 0)}/s`,
        upSpeed: `${readableSize(isMoving ? uploadOf(torrent, speed) : 0)}/s`,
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
    // The divisor is at least 1 to avoid 0 / 0, which would be NaN. Bytes are counted per torrent,
    // not per file, so all files that aren't skipped share this progress.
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
