import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeTorrent, TorrentSearchResult } from "@/core/records/torrent"
import type { TorrentSearchType } from "./search-choices"

export interface FoundTorrent {
    torrent: AnimeTorrent
    /** What the server has matched it to, in a smart search. */
    episode?: AnimeEntryEpisode | null
}

/** What the server has read from a torrent's name. It keeps that by hash, so of one without it knows nothing. */
export function findParsedName(names: TorrentSearchResult["torrentMetadata"], { infoHash }: AnimeTorrent) {
    return infoHash ? names?.[infoHash] : undefined
}

/** Best releases come first. */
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
