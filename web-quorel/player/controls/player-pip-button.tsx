import { PictureInPicture, PictureInPicture2 } from "lucide-react"
import { PlayerControlButton, type PlayerControlIcon, type PlayerLayoutProps } from "./player-control-button"

const ICONS: PlayerControlIcon[] = [
    ["default", PictureInPicture2],
    ["pip", PictureInPicture],
]

export interface PlayerPipButtonProps extends PlayerLayoutProps {
    isPip: boolean
    onTogglePip: () => void
}

export function PlayerPipButton({ isPip, onTogglePip, ...layout }: PlayerPipButtonProps) {
    if (layout.isMiniPlayer) return null
    return (
        <PlayerControlButton
            {...layout}
            icons={ICONS}
            state={isPip ? "pip" : "default"}
            aria-label="Picture-in-picture"
            aria-pressed={isPip}
            onClick={onTogglePip}
        />
    )
}
