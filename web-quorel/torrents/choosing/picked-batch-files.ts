import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { BatchEpisodeFiles, TorrentFilePreview } from "@/core/records/torrent"

/** Describes a torrent's files, so that the file of another episode can be found later without asking the user. */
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
