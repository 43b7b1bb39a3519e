import { atom } from "jotai"

const LEAVING_DURATION = 300

const indexAtom = atom(0)

export const continueWatchingHeaderIndexAtom = atom((get) => get(indexAtom))

/** True while the shown episode fades out. */
export const continueWatchingHeaderTransitionAtom = atom(false)

/** True while the pointer is over the details. The header then doesn't advance to the next episode. */
export const continueWatchingHeaderHoverAtom = atom(false)

export const continueWatchingHeaderGoToAtom = atom(null, (get, set, index: number) => {
    if (index === get(indexAtom)) return
    set(continueWatchingHeaderTransitionAtom, true)
    setTimeout(() => {
        set(indexAtom, index)
        set(continueWatchingHeaderTransitionAtom, false)
    }, LEAVING_DURATION)
})
