import { isWindowResting, watchWindowRest } from "@/core/browser/window-rest"

/** Since the user has left the window. */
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
