import type { AnimeTorrent } from "../records/torrent"

/** Returns a unique identifier of a torrent. It's the link if the provider doesn't return an info hash. */
export function getTorrentId(torrent: AnimeTorrent | null | undefined): string {
    return torrent?.infoHash || torrent?.link || ""
}
