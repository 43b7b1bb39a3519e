import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { VideoCorePlaylist } from "@/core/records/video-core-messages"
import { playerAtom } from "@/core/state/video-core-ui"

/** "previous", "next", or the AniDB number of an episode. */
export type EpisodeRequest = "previous" | "next" | (string & {})

/** A player's current episode, the previous and next ones, and the list that they belong to. */
export interface EpisodeNavigationState extends VideoCorePlaylist {
    /** Plays another episode of an online stream. Provided by the page that contains the player. */
    onPlayEpisode?: (request: EpisodeRequest) => void
}

/** Describes a video that has just ended in a player. */
export interface EndedVideo {
    /** Whether the player is set to continue with the next episode. */
    isAutoNext: boolean
    isOpenedByServer: boolean
    isCovenaWatchParty?: boolean | null
}

/** The player's current episode. Unlike the one in `videoCorePlaylistStateAtom`, this can be a special. */
export const playingEpisodeAtom = playerAtom<AnimeEntryEpisode | null>(null)

export const videoCorePlaylistStateAtom = playerAtom<EpisodeNavigationState | null>(null)
