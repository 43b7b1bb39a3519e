import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * True if the only selected torrent is a batch for a finished series of which some, but not all, episodes need to be
 * downloaded.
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
