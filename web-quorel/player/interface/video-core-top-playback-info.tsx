/*
 * Shows the titles of what plays above the video and handles a click on the anime's title. The
 * click first navigates to the anime's page, then leaves full screen, and finally shrinks the
 * player, so that the page isn't covered.
 */
import { useAtomValue, useStore } from "jotai"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import { useThemeSettings } from "@/core/state/theme-settings"
import {
    videoCoreHoveringControlBarAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
} from "@/core/state/video-core-ui"
import { PlayerTopPlaybackInfo } from "../controls/player-top-playback-info"
import { runMiniPlayerViewTransition } from "../engine/mini-player-view-transition"
import { fullscreenManagerAtom } from "../state/player-managers"

interface VideoCoreTopPlaybackInfoProps {
    anime: { id?: number | null; title?: { userPreferred?: string | null } | null } | null | undefined
    displayTitle: string | null | undefined
    episodeTitle: string | null | undefined
}

/** What plays. The anime's title leads to its page, and the player goes on in a corner. */
export function VideoCoreTopPlaybackInfo({ anime, displayTitle, episodeTitle }: VideoCoreTopPlaybackInfoProps) {
    // The store is kept so that the click handler reads the manager at the time of the click,
    // without rendering again when the manager changes.
    const player = useStore()
    const router = useRouter()
    const { hideAnimeSpoilers, hideAnimeSpoilerTitles } = useThemeSettings()
    // Both settings have to be on to hide the title. It is also hidden if it equals the display
    // title, so "Episode 2" doesn't appear twice.
    const isTitleHidden = (hideAnimeSpoilers && hideAnimeSpoilerTitles) || episodeTitle === displayTitle

    const openAnime = async () => {
        // Without an ID there is no page to open, so the click changes nothing, not even the
        // player's size.
        if (!anime?.id) return
        router.push(getEntryAddress("anime", anime.id))
        const manager = player.get(fullscreenManagerAtom)
        // The navigation has already happened here. Without a manager, the player keeps its size.
        if (!manager) return
        // Shrinking waits until full screen has ended. If leaving it fails, the player isn't made
        // small.
        await manager.exitFullscreen()
        runMiniPlayerViewTransition(() => player.set(videoCoreMiniPlayerAtom, true))
    }
    return (
        <PlayerTopPlaybackInfo
            animeTitle={anime?.title?.userPreferred ?? ""}
            episodeDisplayTitle={displayTitle ?? ""}
            episodeTitle={isTitleHidden ? "" : (episodeTitle ?? "")}
            onAnimeTitleClick={() => void openAnime()}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={useAtomValue(videoCorePausedAtom)}
            hoveringControlBar={useAtomValue(videoCoreHoveringControlBarAtom)}
        />
    )
}
