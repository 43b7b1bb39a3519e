import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * True if exactly one torrent is selected, it is a batch for a finished series, and some, but not all, episodes of the
 * series remain to be downloaded.
 */
export function isBatchWithKnownEpisodes(torrents: AnimeTorrent[], { media, downloadInfo }: AnimeEntry): boolean {
    const [torrent] = torrents
    const missing = downloadInfo?.episodesToDownload?.length ?? 0
    const total = media?.episodes ?? 0
    return (
        torrents.length === 1 &&
        !!torrent?.isBatch &&
        media?.format !== "MOVIE" &&
        media?.status === "FINISHED" &&
        total > 1 &&
        missing > 0 &&
        missing !== total
    )
}
