/*
 * Connects the full-screen button to the player's state, so that a click leaves the mini-player
 * and toggles full screen.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { PlayerFullscreenButton } from "../controls/player-fullscreen-button"
import { fullscreenManagerAtom } from "../state/player-managers"
import { usePlayerLayout } from "./use-player-layout"

export function VideoCoreFullscreenButton() {
    const manager = useAtomValue(fullscreenManagerAtom)
    const setIsMiniPlayer = useSetAtom(videoCoreMiniPlayerAtom)

    function toggleFullscreen(): void {
        // Cleared before the toggle, so the player isn't small while full screen begins. Without a
        // manager, this is all that a click does.
        setIsMiniPlayer(false)
        void manager?.toggleFullscreen()
    }

    return (
        <PlayerFullscreenButton
            {...usePlayerLayout()}
            isFullscreen={useAtomValue(videoCoreFullscreenAtom)}
            onToggleFullscreen={toggleFullscreen}
        />
    )
}
