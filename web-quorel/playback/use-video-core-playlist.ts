import type { EpisodeNavigationState, EpisodeRequest } from "./episode-navigation-state"

export interface EpisodeNavigation {
    playlistState: EpisodeNavigationState | null
    animeEntry: EpisodeNavigationState["animeEntry"] | undefined
    /** The server plays a playlist, to which "previous" and "next" belong. */
    isGlobalPlaylistActive: boolean
    hasPreviousEpisode: boolean
    hasNextEpisode: boolean
    playEpisode: (request: EpisodeRequest) => void
}

export declare function useVideoCorePlaylist(): EpisodeNavigation
