import { useAtomValue } from "jotai"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { TorrentSearchDrawer } from "@/entry/places"
import { findFullscreenElement } from "@/player/picture/document-fullscreen"
import { PortalContainerContext } from "@/ui/overlays/portal-container"
import { isBuiltInPlayerOpenAtom } from "../../streams/stream-state"
import { playlistEpisodeWithoutTorrentAtom } from "../playlist-state"
import { PlaylistManagerPanel } from "./playlist-manager-panel"
import { PlaylistManagerPopup } from "./playlist-manager-popup"
import { PlaylistProgressPrompt } from "./playlist-progress-prompt"

export function RunningPlaylist() {
    const isPlayerOpen = useAtomValue(isBuiltInPlayerOpenAtom)
    return (
        <>
            <EpisodeTorrentSearch />
            <PlaylistProgressPrompt />
            {!isPlayerOpen && (
                <PlaylistManagerPopup>
                    <PlaylistManagerPanel />
                </PlaylistManagerPopup>
            )}
        </>
    )
}

function EpisodeTorrentSearch() {
    const episode = useAtomValue(playlistEpisodeWithoutTorrentAtom)?.episode
    const { data: entry } = useGetAnimeEntry(episode?.baseAnime?.id)
    const isVideoFullscreen = useAtomValue(videoCoreFullscreenAtom)
    if (!episode || !entry) return null
    // While a video is in full screen, only elements inside the full-screen element are visible.
    return (
        <PortalContainerContext value={isVideoFullscreen ? findFullscreenElement() : undefined}>
            <TorrentSearchDrawer entry={entry} isPlaylistDrawer />
        </PortalContainerContext>
    )
}
