/*
 * Supplies a menu's list of choices with the full-screen flag and the player's container element.
 * Callers can't pass these two themselves, and `Value` keeps the type of the options through the
 * wrapper.
 */
import { useAtomValue } from "jotai"
import { videoCoreContainerElementAtom, videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { PlayerMenuSelectOptions, type PlayerMenuSelectOptionsProps } from "../controls/player-menu-select-options"

export function VideoCoreMenuSelectOptions<Value extends string | number | boolean | null>(
    props: Omit<PlayerMenuSelectOptionsProps<Value>, "isFullscreen" | "containerElement">,
) {
    return (
        <PlayerMenuSelectOptions
            {...props}
            isFullscreen={useAtomValue(videoCoreFullscreenAtom)}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}
