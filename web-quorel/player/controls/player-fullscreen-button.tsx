import { Maximize, Minimize } from "lucide-react"
import { PlayerControlButton, type PlayerControlIcon, type PlayerLayoutProps } from "./player-control-button"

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
