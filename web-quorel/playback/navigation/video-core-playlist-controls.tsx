import type { ReactNode } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { VideoCoreNextEpisodeButton, VideoCorePreviousEpisodeButton } from "@/player/interface/buttons/episode-buttons"
import { TorrentSearchDrawer } from "@/player/places"
import { PlaylistEpisodeHoverCard } from "./playlist-episode-hover-card"
import { useVideoCorePlaylist } from "./use-video-core-playlist"
import { useWaitForTorrent } from "./use-wait-for-torrent"

/** The player's buttons for the previous and next episodes. */
export function VideoCorePlaylistControls() {
    const { playlistState, isGlobalPlaylistActive, previousEpisode, nextEpisode, playEpisode } = useVideoCorePlaylist()
    useWaitForTorrent()

    /** Adds a hover card with the episode's details, because the episodes of a playlist can be from different anime. */
    const describe = (episode: AnimeEntryEpisode, button: ReactNode) =>
        isGlobalPlaylistActive ? (
            <PlaylistEpisodeHoverCard episode={episode}>{button}</PlaylistEpisodeHoverCard>
        ) : (
            button
        )
    return (
        <>
            {previousEpisode &&
                describe(previousEpisode, <VideoCorePreviousEpisodeButton onClick={() => playEpisode("previous")} />)}
            {nextEpisode && describe(nextEpisode, <VideoCoreNextEpisodeButton onClick={() => playEpisode("next")} />)}
            {playlistState && <TorrentSearchDrawer entry={playlistState.animeEntry} />}
        </>
    )
}
