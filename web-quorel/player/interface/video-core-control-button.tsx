import {
    PlayerControlButton,
    type PlayerControlButtonProps,
    type PlayerLayoutProps,
} from "../controls/player-control-button"
import { usePlayerLayout } from "./use-player-layout"

export type VideoCoreControlButtonProps = Omit<PlayerControlButtonProps, keyof PlayerLayoutProps>

export function VideoCoreControlButton(props: VideoCoreControlButtonProps) {
    return <PlayerControlButton {...props} {...usePlayerLayout()} />
}
