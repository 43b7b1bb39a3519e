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
import type { VideoCoreState } from "../state/video-core-state"

/** What plays. The anime's title leads to its page, and the player goes on in a corner. */
export function VideoCoreTopPlaybackInfo({ state }: { state: VideoCoreState }) {
    const player = useStore()
    const router = useRouter()
    const { hideAnimeSpoilers, hideAnimeSpoilerTitles } = useThemeSettings()
    const { baseAnime, displayTitle, episodeTitle } = state.playbackInfo?.episode ?? {}
    const isTitleHidden = (hideAnimeSpoilers && hideAnimeSpoilerTitles) || episodeTitle === displayTitle

    const openAnime = async () => {
        if (!baseAnime?.id) return
        router.push(getEntryAddress("anime", baseAnime.id))
        const manager = player.get(fullscreenManagerAtom)
        if (!manager) return
        await manager.exitFullscreen()
        runMiniPlayerViewTransition(() => player.set(videoCoreMiniPlayerAtom, true))
    }
    return (
        <PlayerTopPlaybackInfo
            animeTitle={baseAnime?.title?.userPreferred ?? ""}
            episodeDisplayTitle={displayTitle ?? ""}
            episodeTitle={isTitleHidden ? "" : (episodeTitle ?? "")}
            onAnimeTitleClick={() => void openAnime()}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={useAtomValue(videoCorePausedAtom)}
            hoveringControlBar={useAtomValue(videoCoreHoveringControlBarAtom)}
        />
    )
}
