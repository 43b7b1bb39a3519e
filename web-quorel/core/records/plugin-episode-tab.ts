import type { AnimeEntryEpisode } from "./anime-entry"

/** The episode that the user picks in a plugin's tab. */
export interface EpisodeTabSelection {
    mediaId: number
    episodeNumber: AnimeEntryEpisode["episodeNumber"]
    /** Empty when there is none. */
    aniDbEpisode: string
    episode: AnimeEntryEpisode
}
