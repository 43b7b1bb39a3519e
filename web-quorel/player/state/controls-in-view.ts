import { atom } from "jotai"
import {
    playerAtom,
    videoCoreCursorBusyAtom,
    videoCoreIsMobileAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { findControlsInView } from "../logic/control-bar-visibility"

/** The last pointer over the player was a finger. */
export const isTouchedAtom = playerAtom(window.matchMedia("(hover: none)").matches)

/** Tab has led to one of the controls. */
export const isKeyboardAtControlsAtom = playerAtom(false)

export const areControlsBusyAtom = atom((get) => get(videoCoreCursorBusyAtom) || get(isKeyboardAtControlsAtom))

/** What every part of a player's controls goes by. */
export const controlsInViewAtom = atom((get) =>
    findControlsInView({
        paused: get(videoCorePausedAtom),
        isBusy: get(areControlsBusyAtom),
        isUserActive: get(videoCoreUserActiveAtom),
        isBarCalled: !get(videoCoreIsMobileAtom) && !get(isTouchedAtom),
    }),
)
