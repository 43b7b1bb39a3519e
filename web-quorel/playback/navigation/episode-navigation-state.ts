import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { VideoCorePlaylist } from "@/core/records/video-core-messages"
import { playerAtom } from "@/core/state/video-core-ui"

/** "previous", "next", or the AniDB number of an episode. */
export type EpisodeRequest = "previous" | "next" | (string & {})

/** The episodes around the one that plays. */
export interface EpisodeNavigationState extends VideoCorePlaylist {
    /** Starts an episode where the player's own page does that. */
    onPlayEpisode?: (request: EpisodeRequest) => void
}

/** What a player tells of its film once that is over. */
export interface EndedFilm {
    /** The user wants the next episode to follow in this player. */
    isAutoNext: boolean
    isOpenedByServer: boolean
    isCovenaWatchParty?: boolean | null
}

/** What the player plays. Also known of specials, which have no episodes around them. */
export const playingEpisodeAtom = playerAtom<AnimeEntryEpisode | null>(null)

export const videoCorePlaylistStateAtom = playerAtom<EpisodeNavigationState | null>(null)
