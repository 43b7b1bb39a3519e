import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/** Returns a React key for an episode in a list, which stays the same when the list reloads. */
export function getEpisodeKey({ localFile, baseAnime, aniDBEpisode, episodeNumber }: AnimeEntryEpisode): string {
    return localFile?.path || `${baseAnime?.id}-${aniDBEpisode || episodeNumber}`
}
