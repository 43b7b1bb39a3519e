import type { AnimeEntryEpisode, AnimeEpisodeCollection } from "./anime-entry"
import type { Received } from "./received"

/** A tab on an anime's page, as a plugin describes it. */
export type EpisodeTabDescription = Received<{
    name: string
    /** The address of a picture, or SVG markup. */
    icon: string
}>

export type EpisodeTabContent = Received<{ episodeCollection: AnimeEpisodeCollection }>

/** The episode that the user picks in a plugin's tab. */
export interface EpisodeTabSelection {
    mediaId: number
    episodeNumber: AnimeEntryEpisode["episodeNumber"]
    /** Empty when there is none. */
    aniDbEpisode: string
    episode: AnimeEntryEpisode
}
