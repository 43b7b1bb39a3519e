import { Pause, Play } from "lucide-react"
import { PlayerControlButton, type PlayerControlIcon, type PlayerLayoutProps } from "./player-control-button"

const ICONS: PlayerControlIcon[] = [
    ["playing", Pause],
    ["paused", Play],
]

export interface PlayerPlayButtonProps extends PlayerLayoutProps {
    paused: boolean
    onTogglePlay: () => void
}

export function PlayerPlayButton({ paused, onTogglePlay, ...layout }: PlayerPlayButtonProps) {
    return (
        <PlayerControlButton
            {...layout}
            icons={ICONS}
            state={paused ? "paused" : "playing"}
            aria-label={paused ? "Play" : "Pause"}
            iconClass="[&_svg]:fill-current"
            onClick={onTogglePlay}
        />
    )
}
