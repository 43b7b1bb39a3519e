import { useAtomValue, useSetAtom } from "jotai"
import { Pause, Play } from "lucide-react"
import { videoCorePausedAtom } from "@/core/state/video-core-ui"
import { videoCoreActionAtom } from "../../state/player-actions"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlIcon } from "./control-button"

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

export function VideoCorePlayButton() {
    const act = useSetAtom(videoCoreActionAtom)
    return (
        <PlayerPlayButton
            {...usePlayerLayout()}
            paused={useAtomValue(videoCorePausedAtom)}
            onTogglePlay={() => act({ type: "togglePlay" })}
        />
    )
}
