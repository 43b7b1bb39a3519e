import { atom } from "jotai"

const LEAVING_DURATION = 300

const indexAtom = atom(0)

/** Which episode the header shows. */
export const continueWatchingHeaderIndexAtom = atom((get) => get(indexAtom))

/** The shown episode is on its way out. */
export const continueWatchingHeaderTransitionAtom = atom(false)

/** The pointer rests on the details, so the header waits. */
export const continueWatchingHeaderHoverAtom = atom(false)

export const continueWatchingHeaderGoToAtom = atom(null, (get, set, index: number) => {
    if (index === get(indexAtom)) return
    set(continueWatchingHeaderTransitionAtom, true)
    setTimeout(() => {
        set(indexAtom, index)
        set(continueWatchingHeaderTransitionAtom, false)
    }, LEAVING_DURATION)
})
