/*
 * Shows brief feedback over the video, either as a large icon or as a line of text.
 * PlayerOverlayFeedback gets everything through its props, and VideoCoreOverlayFeedback connects
 * it to the player's atoms. Neither has a timer: the feedback stays until the value passed in
 * becomes null.
 */
import { useAtomValue } from "jotai"
import { Pause, Play } from "lucide-react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { type OverlayFeedback, overlayFeedbackAtom } from "../../state/overlay-feedback"

export interface PlayerOverlayFeedbackProps {
    feedback: OverlayFeedback | null
    isMiniPlayer: boolean
}

export function PlayerOverlayFeedback({ feedback, isMiniPlayer }: PlayerOverlayFeedbackProps) {
    if (!feedback) return null
    // For an icon, the message is a key into ICONS and isn't displayed. Any other type shows its
    // message as text at the top, with the status role so that screen readers announce it.
    const isIcon = feedback.type === "icon"
    return (
        <div
            data-vc-overlay-display-container
            className={cn(
                "pointer-events-none absolute inset-0 z-45 flex justify-center",
                isIcon ? "items-center" : isMiniPlayer ? "items-start p-2" : "items-start pt-6 lg:pt-16",
            )}
        >
            {isIcon ? (
                <FeedbackIcon message={feedback.message} isMiniPlayer={isMiniPlayer} />
            ) : (
                <p
                    data-vc-overlay-display
                    role="status"
                    className={cn(
                        "wrap-anywhere max-w-full rounded-md bg-black/50 px-3 py-1.5 text-center font-semibold text-white tabular-nums backdrop-blur-sm",
                        isMiniPlayer ? "text-xs" : "text-sm lg:text-base xl:text-lg",
                    )}
                >
                    {feedback.message}
                </p>
            )}
        </div>
    )
}

export function VideoCoreOverlayFeedback() {
    return (
        <PlayerOverlayFeedback
            feedback={useAtomValue(overlayFeedbackAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
        />
    )
}

/**
 * Partial makes a lookup possibly undefined, so the type checker demands the check in
 * FeedbackIcon.
 */
const ICONS: Partial<Record<string, typeof Play>> = { PLAY: Play, PAUSE: Pause }

function FeedbackIcon({ message, isMiniPlayer }: { message: string; isMiniPlayer: boolean }) {
    const Icon = ICONS[message]
    // An icon message other than "PLAY" or "PAUSE" draws nothing, though the empty container is
    // still rendered.
    if (!Icon) return null
    // The starting classes apply when the icon is first rendered, so it grows from normal size to
    // 160% and from 20% to 50% opacity within 60 ms.
    return (
        <Icon
            className={cn(
                "size-10 scale-160 fill-current text-white opacity-50 drop-shadow-[0_1px_10px_rgb(0_0_0/0.8)] transition duration-60 ease-out starting:scale-100 starting:opacity-20",
                !isMiniPlayer && "lg:size-24",
            )}
        />
    )
}
