import { ChevronLeft, ChevronRight } from "lucide-react"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlIcon } from "./control-button"

const NEXT_ICONS: PlayerControlIcon[] = [["default", ChevronRight]]
const PREVIOUS_ICONS: PlayerControlIcon[] = [["default", ChevronLeft]]

export interface PlayerEpisodeButtonProps extends PlayerLayoutProps {
    onClick: () => void
}

export function PlayerNextEpisodeButton(props: PlayerEpisodeButtonProps) {
    if (props.isMiniPlayer) return null
    return <PlayerControlButton {...props} icons={NEXT_ICONS} state="default" aria-label="Next episode" />
}

export function PlayerPreviousEpisodeButton(props: PlayerEpisodeButtonProps) {
    if (props.isMiniPlayer) return null
    return <PlayerControlButton {...props} icons={PREVIOUS_ICONS} state="default" aria-label="Previous episode" />
}

type VideoCoreEpisodeButtonProps = Omit<PlayerEpisodeButtonProps, keyof PlayerLayoutProps>

export function VideoCoreNextEpisodeButton(props: VideoCoreEpisodeButtonProps) {
    return <PlayerNextEpisodeButton {...props} {...usePlayerLayout()} />
}

export function VideoCorePreviousEpisodeButton(props: VideoCoreEpisodeButtonProps) {
    return <PlayerPreviousEpisodeButton {...props} {...usePlayerLayout()} />
}
