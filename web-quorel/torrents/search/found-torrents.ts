import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeTorrent, TorrentSearchResult } from "@/core/records/torrent"
import type { TorrentSearchType } from "./search-choices"

export interface FoundTorrent {
    torrent: AnimeTorrent
    /** The episode that the server has matched to the torrent. Only set by smart searches. */
    episode?: AnimeEntryEpisode | null
}

/**
 * Returns what the server has parsed from a torrent's name. Undefined for torrents without a hash, because the data is
 * stored by hash.
 */
export function findParsedName(names: TorrentSearchResult["torrentMetadata"], { infoHash }: AnimeTorrent) {
    return infoHash ? names?.[infoHash] : undefined
}

/** Returns the torrents in a search response, with the best releases first. */
export function listFoundTorrents(
    answer: TorrentSearchResult | null | undefined,
    type: TorrentSearchType,
): FoundTorrent[] {
    const found: FoundTorrent[] =
        type === "smart"
            ? (answer?.previews ?? []).flatMap(({ torrent, episode }) => (torrent ? { torrent, episode } : []))
            : (answer?.torrents ?? []).map((torrent) => ({ torrent }))
    const isBest = ({ torrent }: FoundTorrent) => torrent.isBestRelease === true
    return found.toSorted((a, b) => Number(isBest(b)) - Number(isBest(a)))
}
