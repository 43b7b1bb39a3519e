import { isWindowHidden, watchWindowRest } from "@/core/browser/window-rest"

/** True if a video was requested or resumed while the window was hidden: the user may be listening without watching. */
let isListenedTo = false

watchWindowRest(() => {
    if (!isWindowHidden()) isListenedTo = false
})

/** Call this when a video is requested or starts playing. */
export function notePlaybackRequested(): void {
    isListenedTo = isWindowHidden()
}

/** True if nobody seems to be watching or listening, so a new video should start paused. */
export const isVideoUnattended = () => isWindowHidden() && !isListenedTo
