import { atom, useAtomValue, useSetAtom } from "jotai"
import { FastForward } from "lucide-react"
import {
    videoCoreCurrentTimeAtom,
    videoCoreIsMobileAtom,
    videoCoreMiniPlayerAtom,
    videoCoreSkipTargetAtom,
    videoCoreSwipingAtom,
} from "@/core/state/video-core-ui"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { videoCoreActionAtom } from "../../state/player-actions"

/**
 * Seconds after a chapter's start during which the mobile layout shows the button even if the controls are hidden.
 * Otherwise, the user would have to tap the video first.
 */
const OFFERED_FOR = 10

const isChapterNewAtom = atom((get) => {
    const target = get(videoCoreSkipTargetAtom)
    return target !== null && get(videoCoreCurrentTimeAtom) < target.start + OFFERED_FOR
})

/**
 * Button to skip the current chapter, such as an opening or ending. Visible together with the controls and, in the
 * mobile layout, also right after the chapter has started.
 */
export function SkipChapterButton() {
    const target = useAtomValue(videoCoreSkipTargetAtom)
    const areControlsShown = useAtomValue(controlsInViewAtom) !== "none"
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isOffered = useAtomValue(isChapterNewAtom) && isMobile
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    // Hide the button while the user swipes to seek, because the preview thumbnail could overlap it.
    const isSwiping = useAtomValue(videoCoreSwipingAtom)
    const act = useSetAtom(videoCoreActionAtom)
    if (!target || isMiniPlayer || isSwiping || !(areControlsShown || isOffered)) return null

    return (
        <div
            data-vc-element="skip-oped-button-container"
            data-vc-for="chapter"
            className={cn(
                "native-player-hide-on-fullscreen absolute z-20 max-w-[calc(100%-2rem)]",
                isMobile ? "bottom-24" : "bottom-32",
                target.side === "left" ? "left-4" : "right-4",
            )}
        >
            <Button
                intent="white"
                size="lg"
                leftIcon={<FastForward className="fill-current" />}
                className="h-auto min-h-10 max-w-full whitespace-normal py-2 text-left shadow-float"
                onClick={(event) => {
                    event.stopPropagation()
                    act({ type: "seekTo", payload: { time: target.end } })
                }}
            >
                Skip {target.label}
            </Button>
        </div>
    )
}
