import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { TorrentSearchDrawer } from "@/entry/places"
import { findFullscreenElement } from "@/player/picture/document-fullscreen"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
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
    const playlistEpisode = useAtomValue(playlistEpisodeWithoutTorrentAtom)
    const episode = playlistEpisode?.episode
    const { data: entry, isLoadingError, refetch } = useGetAnimeEntry(episode?.baseAnime?.id)
    const retry = useLatestCallback(() => {
        if (isLoadingError) void refetch()
    })
    // Retry when an episode is reopened or followed by another one of the same anime. The hook above doesn't, because
    // the anime's ID stays the same.
    // biome-ignore lint/correctness/useExhaustiveDependencies: a reopened episode is a new object
    useEffect(retry, [retry, playlistEpisode])
    const isVideoFullscreen = useAtomValue(videoCoreFullscreenAtom)
    if (!episode || !entry) return null
    // While a video is in full screen, only elements inside the full-screen element are visible.
    return (
        <PortalContainerContext value={isVideoFullscreen ? findFullscreenElement() : undefined}>
            <TorrentSearchDrawer entry={entry} isPlaylistDrawer />
        </PortalContainerContext>
    )
}
