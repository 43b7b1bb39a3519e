import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/** Tells an episode apart from the others of its list, however often that is loaded. */
export function getEpisodeKey({ localFile, baseAnime, aniDBEpisode, episodeNumber }: AnimeEntryEpisode): string {
    return localFile?.path || `${baseAnime?.id}-${aniDBEpisode || episodeNumber}`
}
