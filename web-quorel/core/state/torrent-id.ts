import type { AnimeTorrent } from "../records/torrent"

/** Returns the torrent's info hash, or its link if the provider doesn't return a hash. */
export function getTorrentId(torrent: AnimeTorrent | null | undefined): string {
    return torrent?.infoHash || torrent?.link || ""
}
