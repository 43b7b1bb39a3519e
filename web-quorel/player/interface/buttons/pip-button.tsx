import { useAtomValue } from "jotai"
import { PictureInPicture, PictureInPicture2 } from "lucide-react"
import { isPipAtom, pipManagerAtom } from "../../state/player-managers"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlIcon } from "./control-button"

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

export function VideoCorePipButton() {
    const manager = useAtomValue(pipManagerAtom)
    return (
        <PlayerPipButton
            {...usePlayerLayout()}
            isPip={useAtomValue(isPipAtom)}
            onTogglePip={() => void manager?.togglePip()}
        />
    )
}
