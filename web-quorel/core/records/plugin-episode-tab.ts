import type { AnimeEntryEpisode, AnimeEpisodeCollection } from "./anime-entry"

/** A tab on an anime's page, as a plugin describes it. */
export interface EpisodeTabDescription {
    name: string
    /** The address of a picture, or SVG markup. */
    icon: string
}

export interface EpisodeTabContent {
    episodeCollection?: AnimeEpisodeCollection
}

/** The episode that the user picks in a plugin's tab. */
export interface EpisodeTabSelection {
    mediaId: number
    episodeNumber: AnimeEntryEpisode["episodeNumber"]
    /** Empty when there is none. */
    aniDbEpisode: string
    episode: AnimeEntryEpisode
}
