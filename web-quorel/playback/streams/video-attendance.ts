import { isWindowHidden, watchWindowVisibility } from "@/core/browser/window-visibility"

/** True if a video was requested or resumed while the window was hidden: the user may be listening without watching. */
let isListenedTo = false

watchWindowVisibility(() => {
    if (!isWindowHidden()) isListenedTo = false
})

/** Call this when a video is requested or starts playing. */
export function notePlaybackRequested(): void {
    isListenedTo = isWindowHidden()
}

/** True if nobody seems to be watching or listening, so a new video should start paused. */
export const isVideoUnattended = () => isWindowHidden() && !isListenedTo
