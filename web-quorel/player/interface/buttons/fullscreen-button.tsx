import { useAtomValue, useSetAtom } from "jotai"
import { Maximize, Minimize } from "lucide-react"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlIcon } from "./control-button"

const ICONS: PlayerControlIcon[] = [
    ["default", Maximize],
    ["fullscreen", Minimize],
]

export interface PlayerFullscreenButtonProps extends PlayerLayoutProps {
    isFullscreen: boolean
    onToggleFullscreen: () => void
}

export function PlayerFullscreenButton({ isFullscreen, onToggleFullscreen, ...layout }: PlayerFullscreenButtonProps) {
    return (
        <PlayerControlButton
            {...layout}
            icons={ICONS}
            state={isFullscreen ? "fullscreen" : "default"}
            aria-label={isFullscreen ? "Exit full screen" : "Full screen"}
            onClick={onToggleFullscreen}
        />
    )
}

export function VideoCoreFullscreenButton() {
    const manager = useAtomValue(fullscreenManagerAtom)
    const setIsMiniPlayer = useSetAtom(videoCoreMiniPlayerAtom)

    function toggleFullscreen(): void {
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
