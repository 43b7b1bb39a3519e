import { VideoCoreNextEpisodeButton, VideoCorePreviousEpisodeButton } from "@/player/interface/buttons/episode-buttons"
import { TorrentSearchDrawer } from "@/player/places"
import { useWatchPartySession } from "../covena/covena-state"
import { usePlaylistManager } from "../playlists/use-playlist-manager"
import { PlaylistEpisodeHoverCard } from "./playlist-episode-hover-card"
import { useVideoCorePlaylist } from "./use-video-core-playlist"

/** The player's way to the episodes before and after the one that plays. */
export function VideoCorePlaylistControls() {
    const { playlistState, isGlobalPlaylistActive, hasPreviousEpisode, hasNextEpisode, playEpisode } =
        useVideoCorePlaylist()
    if (isGlobalPlaylistActive) return <GlobalPlaylistControls />
    return (
        <>
            {hasPreviousEpisode && <VideoCorePreviousEpisodeButton onClick={() => playEpisode("previous")} />}
            {hasNextEpisode && <VideoCoreNextEpisodeButton onClick={() => playEpisode("next")} />}
            {playlistState && <TorrentSearchDrawer entry={playlistState.animeEntry} />}
        </>
    )
}

/** The same within the server's playlist. */
function GlobalPlaylistControls() {
    const { isPeer } = useWatchPartySession()
    const { prevPlaylistEpisode, nextPlaylistEpisode, playEpisode } = usePlaylistManager()
    if (isPeer) return null
    return (
        <>
            {prevPlaylistEpisode?.episode && (
                <PlaylistEpisodeHoverCard episode={prevPlaylistEpisode.episode}>
                    <VideoCorePreviousEpisodeButton onClick={() => playEpisode("previous", true)} />
                </PlaylistEpisodeHoverCard>
            )}
            {nextPlaylistEpisode?.episode && (
                <PlaylistEpisodeHoverCard episode={nextPlaylistEpisode.episode}>
                    <VideoCoreNextEpisodeButton onClick={() => playEpisode("next", true)} />
                </PlaylistEpisodeHoverCard>
            )}
        </>
    )
}
