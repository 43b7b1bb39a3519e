import { type Atom, atom, type PrimitiveAtom } from "jotai"

/** The atoms that each player on a page has for itself; the others are the page's. */
export const VIDEO_CORE_PLAYER_ATOMS: Atom<unknown>[] = []

/** To be called where modules are evaluated that every player stands on: a scope takes the list when it is mounted. */
export function playerAtom<Value>(initial: Value): PrimitiveAtom<Value> {
    const created = atom(initial)
    VIDEO_CORE_PLAYER_ATOMS.push(created)
    return created
}

export interface VideoCoreSize {
    width: number
    height: number
}

/** A chapter that can be skipped now. */
export interface VideoCoreSkipTarget {
    /** Seconds, as `end`. */
    start: number
    end: number
    label: string
    /** Where the skip button stands. */
    side: "left" | "right"
}

export const videoCoreActivePlayerIdAtom = atom<string | null>(null)

export const videoCoreVideoElementAtom = playerAtom<HTMLVideoElement | null>(null)
/** In full screen, menus and dialogs are placed inside it. */
export const videoCoreContainerElementAtom = playerAtom<HTMLElement | null>(null)
export const videoCoreContainerSizeAtom = playerAtom<VideoCoreSize>({ width: 0, height: 0 })
export const videoCoreVideoSizeAtom = playerAtom<VideoCoreSize>({ width: 1, height: 1 })

// What the video element says of itself; times are in seconds.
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

/** The end of the buffered stretch that is playing now, 0 outside of any. */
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

// How the player shows itself.
export const videoCoreFullscreenAtom = atom(false)
export const videoCoreMiniPlayerAtom = playerAtom(false)
/** The active player's mini-player flag, for what stands around the player. */
export const videoCoreMiniPlayerActiveAtom = atom(false)
export const videoCoreIsMobileAtom = playerAtom(false)

/** The controls are shown: the user did something a moment ago. */
export const videoCoreUserActiveAtom = playerAtom(true)
export const videoCoreHoveringControlBarAtom = playerAtom(false)

// The menu that is open, its open section, and the section's open part, by name.
export const videoCoreOpenMenuAtom = playerAtom<string | null>(null)
export const videoCoreOpenMenuSectionAtom = playerAtom<string | null>(null)
export const videoCoreOpenMenuSubSectionAtom = atom<string | null>(null)

/** The pointer is at work on the controls, so they stay. */
export const videoCoreCursorBusyAtom = atom(
    (get) => get(videoCoreHoveringControlBarAtom) || (!!get(videoCoreOpenMenuAtom) && !get(videoCoreMiniPlayerAtom)),
)

/** The seek bar is being dragged. */
export const videoCoreSeekingAtom = playerAtom(false)
export const videoCorePausedBeforeSeekAtom = playerAtom(false)
export const videoCoreSeekBarHoverPercentAtom = playerAtom(0)

export const videoCoreTimeRangeElementAtom = playerAtom<HTMLElement | null>(null)

/** A touch swipe seeks; its target is in seconds. */
export const videoCoreSwipingAtom = playerAtom(false)
export const videoCoreSwipeSeekTimeAtom = playerAtom<number | null>(null)

export const videoCoreSkipTargetAtom = playerAtom<VideoCoreSkipTarget | null>(null)
/** Chapters are skipped by themselves only while this is empty. */
export const videoCoreAutoSkipSuppressedAtom = playerAtom<string | null>(null)
