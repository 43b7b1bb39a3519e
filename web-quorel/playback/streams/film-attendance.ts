import { isWindowResting, watchWindowRest } from "@/core/browser/window-rest"

/** Whether a film was wanted while the user was away from the window: who doesn't look may still listen. */
let isListenedTo = false

watchWindowRest(() => {
    if (!isWindowResting()) isListenedTo = false
})

/** Somebody has asked for a film, or lets one play. */
export function noteFilmWanted(): void {
    isListenedTo = isWindowResting()
}

/** Nobody is there for a film that begins now. */
export const isFilmUnattended = () => isWindowResting() && !isListenedTo
