import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { BatchEpisodeFiles, TorrentFilePreview } from "@/core/records/torrent"

/** What is kept of a torrent's files, so that its other episodes start without a question. */
export function getPickedBatchFiles(
    files: TorrentFilePreview[],
    current: number,
    { episodeNumber, aniDBEpisode }: AnimeEntryEpisode,
): BatchEpisodeFiles {
    return {
        current,
        files: files.map(({ index, displayPath, path, episodeNumber }) => ({
            index: index ?? 0,
            name: displayPath,
            path,
            episodeNumber: episodeNumber && episodeNumber > 0 ? episodeNumber : undefined,
        })),
        currentEpisodeNumber: episodeNumber,
        currentAniDBEpisode: aniDBEpisode,
    }
}
