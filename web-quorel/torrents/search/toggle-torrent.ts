import type { AnimeTorrent } from "@/core/records/torrent"
import { getTorrentId } from "@/core/state/torrent-id"
import type { TorrentSearchDrawerType } from "../torrent-search-state"

/** Returns the selection after a click on a torrent. Downloads allow several torrents, streams only one. */
export function toggleTorrent(
    selected: AnimeTorrent[],
    torrent: AnimeTorrent,
    type: TorrentSearchDrawerType,
): AnimeTorrent[] {
    const others = selected.filter((other) => getTorrentId(other) !== getTorrentId(torrent))
    if (others.length < selected.length) return others
    return type === "download" ? [...selected, torrent] : [torrent]
}
