/*
 * Connects the previous and next episode buttons to the player's current layout. The caller's
 * `onClick` is passed after the layout props, so it wins over a property of the same name.
 */
import { PlayerNextEpisodeButton, PlayerPreviousEpisodeButton } from "../controls/player-episode-buttons"
import { usePlayerLayout } from "./use-player-layout"

interface VideoCoreEpisodeButtonProps {
    onClick: () => void
}

export function VideoCoreNextEpisodeButton({ onClick }: VideoCoreEpisodeButtonProps) {
    return <PlayerNextEpisodeButton {...usePlayerLayout()} onClick={onClick} />
}

export function VideoCorePreviousEpisodeButton({ onClick }: VideoCoreEpisodeButtonProps) {
    return <PlayerPreviousEpisodeButton {...usePlayerLayout()} onClick={onClick} />
}
