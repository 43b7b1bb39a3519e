import { useAtomValue } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useWatchPartySession } from "./covena-state"
import { findRequestedEpisode, isFromLibrary } from "./episode-navigation"
import { type EpisodeRequest, videoCorePlaylistStateAtom } from "./episode-navigation-state"
import { usePlayMediaFile } from "./use-play-media-file"

const log = createLogger("VIDEO CORE PLAYLIST")

/** Goes from the episode that plays to another one. Whoever follows a watch party stays with its host. */
export function useVideoCorePlaylist() {
    const playlistState = useAtomValue(videoCorePlaylistStateAtom)
    const { isPeer } = useWatchPartySession()
    const { playMediaFile } = usePlayMediaFile()

    const playEpisode = useLatestCallback((request: EpisodeRequest) => {
        if (isPeer) return
        if (!playlistState) {
            toast.error("Unexpected error: No playlist state")
            return
        }
        log.info("Requesting episode", request)
        const episode = findRequestedEpisode(playlistState, request)
        if (!episode) {
            log.info("Episode not found for", request)
            return
        }

        const { type, animeEntry, onPlayEpisode } = playlistState
        if (!isFromLibrary(type)) {
            if (onPlayEpisode) onPlayEpisode(request)
            else log.error("No onPlayEpisode function found for playback type", type)
            return
        }
        const path = episode.localFile?.path
        if (!path) toast.error("Local file not found")
        else if (animeEntry.mediaId) playMediaFile({ path, mediaId: animeEntry.mediaId, episode })
    })

    return {
        playlistState,
        animeEntry: playlistState?.animeEntry,
        hasPreviousEpisode: !isPeer && !!playlistState?.previousEpisode,
        hasNextEpisode: !isPeer && !!playlistState?.nextEpisode,
        playEpisode,
    }
}
