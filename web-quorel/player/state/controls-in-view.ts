import { atom } from "jotai"
import {
    playerAtom,
    videoCoreCursorBusyAtom,
    videoCoreIsMobileAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { findControlsInView } from "../logic/control-bar-visibility"

/** True if the last pointer input was a touch. Initially true on touch devices. */
export const isTouchedAtom = playerAtom(window.matchMedia("(hover: none)").matches)

/** True while a control has the keyboard focus. */
export const isKeyboardAtControlsAtom = playerAtom(false)

export const areControlsBusyAtom = atom((get) => get(videoCoreCursorBusyAtom) || get(isKeyboardAtControlsAtom))

/**
 * Which controls are visible. "without-bar" means all except the control bar, whose visibility depends on the mouse
 * position.
 */
export const controlsInViewAtom = atom((get) =>
    findControlsInView({
        paused: get(videoCorePausedAtom),
        isBusy: get(areControlsBusyAtom),
        isUserActive: get(videoCoreUserActiveAtom),
        showsBarOnApproach: !get(videoCoreIsMobileAtom) && !get(isTouchedAtom),
    }),
)
