import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * Whether a single torrent is selected that contains a whole series, and the library already has some of its episodes.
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
