import { SkipBack, SkipForward } from "lucide-react"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlButtonProps, type PlayerControlIcon } from "./control-button"

const NEXT_ICONS: PlayerControlIcon[] = [["default", SkipForward]]
const PREVIOUS_ICONS: PlayerControlIcon[] = [["default", SkipBack]]

export interface PlayerEpisodeButtonProps extends PlayerLayoutProps {
    onClick: () => void
}

export function PlayerNextEpisodeButton(props: PlayerEpisodeButtonProps) {
    return <EpisodeButton {...props} icons={NEXT_ICONS} aria-label="Next episode" />
}

export function PlayerPreviousEpisodeButton(props: PlayerEpisodeButtonProps) {
    return <EpisodeButton {...props} icons={PREVIOUS_ICONS} aria-label="Previous episode" />
}

function EpisodeButton(props: Omit<PlayerControlButtonProps, "state">) {
    if (props.isMiniPlayer) return null
    return <PlayerControlButton {...props} state="default" iconClass="[&_svg]:fill-current" />
}

type VideoCoreEpisodeButtonProps = Omit<PlayerEpisodeButtonProps, keyof PlayerLayoutProps>

export function VideoCoreNextEpisodeButton(props: VideoCoreEpisodeButtonProps) {
    return <PlayerNextEpisodeButton {...props} {...usePlayerLayout()} />
}

export function VideoCorePreviousEpisodeButton(props: VideoCoreEpisodeButtonProps) {
    return <PlayerPreviousEpisodeButton {...props} {...usePlayerLayout()} />
}
