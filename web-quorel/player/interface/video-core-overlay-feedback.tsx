/*
 * Shows the current feedback message over the video, and tells the view whether the player is
 * small. The message comes from an atom, so code elsewhere can set it without a reference to this
 * component.
 */
import { useAtomValue } from "jotai"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { PlayerOverlayFeedback } from "../controls/player-overlay-feedback"
import { overlayFeedbackAtom } from "../state/overlay-feedback"

export function VideoCoreOverlayFeedback() {
    return (
        <PlayerOverlayFeedback
            feedback={useAtomValue(overlayFeedbackAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
        />
    )
}
