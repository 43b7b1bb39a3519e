import { atom, useSetAtom } from "jotai"
import { playerAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"

/** A message or icon that is shown over the video for a short time. */
export interface OverlayFeedback {
    type: "message" | "icon"
    /** "PLAY" or "PAUSE" if the type is "icon". */
    message: string
}

export const overlayFeedbackAtom = playerAtom<OverlayFeedback | null>(null)
export const overlayFeedbackTimeoutAtom = playerAtom<ReturnType<typeof setTimeout> | null>(null)

export interface OverlayFeedbackRequest {
    message: string
    type?: OverlayFeedback["type"]
    /** Milliseconds. */
    duration?: number
}

/** Shows feedback over the video, replacing any previous feedback. */
export const showOverlayFeedbackAtom = atom(
    null,
    (get, set, { message, type = "message", duration }: OverlayFeedbackRequest) => {
        clearTimeout(get(overlayFeedbackTimeoutAtom) ?? undefined)
        set(overlayFeedbackAtom, { type, message })
        const hide = () => {
            set(overlayFeedbackAtom, null)
            set(overlayFeedbackTimeoutAtom, null)
        }
        const usualDuration = type === "icon" ? 200 : get(videoCorePausedAtom) ? 1000 : 500
        set(overlayFeedbackTimeoutAtom, setTimeout(hide, duration ?? usualDuration))
    },
)

export function useOverlayFeedback() {
    return { showOverlayFeedback: useSetAtom(showOverlayFeedbackAtom) }
}
