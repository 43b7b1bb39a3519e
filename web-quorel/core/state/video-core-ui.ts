import { type Atom, atom, type PrimitiveAtom } from "jotai"

/** Atoms that have a separate value for each player. */
export const VIDEO_CORE_PLAYER_ATOMS: Atom<unknown>[] = []

/**
 * Creates an atom that has a separate value for each player. Call this at the top level of modules that load with the
 * player, because a player's scope reads the list of atoms when it mounts.
 */
export function playerAtom<Value>(initial: Value): PrimitiveAtom<Value> {
    const created = atom(initial)
    VIDEO_CORE_PLAYER_ATOMS.push(created)
    return created
}

export interface VideoCoreSize {
    width: number
    height: number
}

/** A chapter at the current position that the user can skip. */
export interface VideoCoreSkipTarget {
    /** In seconds, like `end`. */
    start: number
    end: number
    label: string
    /** Side of the player on which the skip button appears. */
    side: "left" | "right"
}

export const videoCoreActivePlayerIdAtom = atom<string | null>(null)

export const videoCoreVideoElementAtom = playerAtom<HTMLVideoElement | null>(null)
/** In full screen, menus and dialogs render inside this element. */
export const videoCoreContainerElementAtom = playerAtom<HTMLElement | null>(null)
export const videoCoreContainerSizeAtom = playerAtom<VideoCoreSize>({ width: 0, height: 0 })
export const videoCoreVideoSizeAtom = playerAtom<VideoCoreSize>({ width: 1, height: 1 })

// State of the current playback. Times are in seconds.
export const videoCoreDurationAtom = playerAtom(1)
export const videoCoreCurrentTimeAtom = playerAtom(0)
export const videoCoreMediaPlaybackRateAtom = playerAtom(1)
export const videoCoreReadyStateAtom = playerAtom(0)
export const videoCoreBufferingAtom = playerAtom(false)
export const videoCoreMediaMutedAtom = playerAtom(false)
export const videoCoreMediaVolumeAtom = playerAtom(1)
export const videoCoreBufferedAtom = playerAtom<TimeRanges | null>(null)
export const videoCoreEndedAtom = playerAtom(false)
export const videoCorePausedAtom = playerAtom(true)

/** End of the buffered range at the current position, in seconds. 0 if the position isn't buffered. */
export const videoCoreBufferedEndAtom = atom((get) => {
    const buffered = get(videoCoreBufferedAtom)
    const currentTime = get(videoCoreCurrentTimeAtom)
    for (let index = 0; index < (buffered?.length ?? 0); index++) {
        if (buffered && buffered.start(index) <= currentTime && currentTime <= buffered.end(index)) {
            return buffered.end(index)
        }
    }
    return 0
})

export const videoCoreFullscreenAtom = atom(false)
export const videoCoreMiniPlayerAtom = playerAtom(false)
/** Copy of `videoCoreMiniPlayerAtom` for components outside the player, which can't read the player's own value. */
export const videoCoreMiniPlayerActiveAtom = atom(false)
export const videoCoreIsMobileAtom = playerAtom(false)

/**
 * Becomes true when the mouse moves over the player or a touch ends, and false after a while. Used to hide the controls
 * and the mouse pointer.
 */
export const videoCoreUserActiveAtom = playerAtom(true)
export const videoCoreHoveringControlBarAtom = playerAtom(false)

// Names of the open menu, its open section, and that section's open subsection.
export const videoCoreOpenMenuAtom = playerAtom<string | null>(null)
export const videoCoreOpenMenuSectionAtom = playerAtom<string | null>(null)
export const videoCoreOpenMenuSubSectionAtom = atom<string | null>(null)

/**
 * True while the pointer is over the control bar or a menu is open, to keep the controls visible. Menus don't count in
 * the mini-player, which hides them.
 */
export const videoCoreCursorBusyAtom = atom(
    (get) => get(videoCoreHoveringControlBarAtom) || (!!get(videoCoreOpenMenuAtom) && !get(videoCoreMiniPlayerAtom)),
)

/** True while the user presses or drags on the timeline. */
export const videoCoreSeekingAtom = playerAtom(false)
export const videoCorePausedBeforeSeekAtom = playerAtom(false)
export const videoCoreSeekBarHoverPercentAtom = playerAtom(0)

export const videoCoreTimeRangeElementAtom = playerAtom<HTMLElement | null>(null)

/** Whether the user is seeking with a touch swipe. `videoCoreSwipeSeekTimeAtom` is the target position in seconds. */
export const videoCoreSwipingAtom = playerAtom(false)
export const videoCoreSwipeSeekTimeAtom = playerAtom<number | null>(null)

export const videoCoreSkipTargetAtom = playerAtom<VideoCoreSkipTarget | null>(null)
/** VideoCore skips chapters automatically only while this is null. */
export const videoCoreAutoSkipSuppressedAtom = playerAtom<string | null>(null)
