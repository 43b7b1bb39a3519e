import type { AnimeTorrent } from "../records/torrent"

/** Tells torrents apart. Some providers list them without their hash. */
export function getTorrentId(torrent: AnimeTorrent | null | undefined): string {
    return torrent?.infoHash || torrent?.link || ""
}
