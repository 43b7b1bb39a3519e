import {
    VideoCoreNextEpisodeButton,
    VideoCorePreviousEpisodeButton,
} from "@/player/interface/video-core-episode-buttons"
import { TorrentSearchDrawer } from "@/player/places"
import { useVideoCorePlaylist } from "./use-video-core-playlist"

/** The player's way to the episodes before and after the one that plays. */
export function VideoCorePlaylistControls() {
    const { playlistState, hasPreviousEpisode, hasNextEpisode, playEpisode } = useVideoCorePlaylist()
    return (
        <>
            {hasPreviousEpisode && <VideoCorePreviousEpisodeButton onClick={() => playEpisode("previous")} />}
            {hasNextEpisode && <VideoCoreNextEpisodeButton onClick={() => playEpisode("next")} />}
            {playlistState && <TorrentSearchDrawer entry={playlistState.animeEntry} />}
        </>
    )
}
