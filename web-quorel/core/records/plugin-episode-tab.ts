import type { AnimeEntryEpisode, AnimeEpisodeCollection } from "./anime-entry"

/** A plugin's tab on anime pages. */
export interface EpisodeTabDescription {
    name: string
    /** Image URL or SVG markup. */
    icon: string
}

export interface EpisodeTabContent {
    episodeCollection?: AnimeEpisodeCollection
}

/** The episode that the user selected in a plugin's tab. */
export interface EpisodeTabSelection {
    mediaId: number
    episodeNumber: AnimeEntryEpisode["episodeNumber"]
    /** Empty if the episode has no AniDB number. */
    aniDbEpisode: string
    episode: AnimeEntryEpisode
}
