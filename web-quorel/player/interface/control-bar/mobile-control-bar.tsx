import { useAtomValue, useSetAtom } from "jotai"
import { type ReactNode, useEffect, useState } from "react"
import {
    videoCoreHoveringControlBarAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
    videoCoreSwipingAtom,
} from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { HIDDEN_BAR_SHIFT } from "../../logic/control-bar-visibility"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { ControlBarGradient } from "./control-bar-gradient"

export interface PlayerMobileControlBarProps {
    paused: boolean
    isMiniPlayer: boolean
    /** True if the controls must be visible, for example because a menu is open. */
    cursorBusy: boolean
    /** True while the user swipes over the video to seek. Only the timeline is visible then. */
    isSwiping: boolean
    timeRange: ReactNode
    topLeftSection?: ReactNode
    topRightSection?: ReactNode
    bottomLeftSection?: ReactNode
    bottomRightSection?: ReactNode
}

const BAND = "absolute inset-x-0 z-30 px-2 text-white will-change-transform"
const MOVING = "transition-transform duration-300"

export function PlayerMobileControlBar({
    paused,
    isMiniPlayer,
    cursorBusy,
    isSwiping,
    timeRange,
    topLeftSection,
    topRightSection,
    bottomLeftSection,
    bottomRightSection,
}: PlayerMobileControlBarProps) {
    const isShown = paused || cursorBusy
    const isTopShown = isShown && !isSwiping
    const isBottomShown = isShown || isSwiping
    const areButtonsHidden = useIsRecent(isSwiping)
    const gradientClass = cn("h-20", isMiniPlayer && "from-black")
    return (
        <>
            <ControlBarGradient
                name="mobile-control-bar-gradient-bottom"
                isShown={isBottomShown}
                className={cn("vc-mobile-control-bar-bottom-gradient bottom-0 bg-linear-to-t", gradientClass)}
            />
            <ControlBarGradient
                name="mobile-control-bar-gradient-top"
                isShown={isTopShown}
                className={cn("vc-mobile-control-bar-top-gradient top-0 bg-linear-to-b", gradientClass)}
            />
            <div
                data-vc-element="mobile-control-bar-top-section"
                className={cn("vc-mobile-control-bar-top-section top-(--title-bar-height) pt-2", BAND, MOVING)}
                style={{ transform: `translateY(${isTopShown ? 0 : -HIDDEN_BAR_SHIFT}px)` }}
            >
                <div data-vc-element="mobile-control-bar-top-content" className="flex items-center">
                    {topLeftSection}
                    <div className="flex-1" />
                    {topRightSection}
                </div>
            </div>
            <div
                data-vc-element="mobile-control-bar-bottom-section"
                className={cn("vc-mobile-control-bar-bottom-section bottom-0 pb-1", BAND, !isSwiping && MOVING)}
                style={{ transform: `translateY(${isBottomShown ? 0 : HIDDEN_BAR_SHIFT}px)` }}
            >
                <div
                    data-vc-element="mobile-control-bar-bottom-content"
                    className={cn("flex items-center", areButtonsHidden && "invisible")}
                >
                    {bottomLeftSection}
                    <div className="flex-1" />
                    {bottomRightSection}
                </div>
                {timeRange}
            </div>
        </>
    )
}

type VideoCoreMobileControlBarProps = Omit<
    PlayerMobileControlBarProps,
    "paused" | "isMiniPlayer" | "cursorBusy" | "isSwiping"
>

export function VideoCoreMobileControlBar(props: VideoCoreMobileControlBarProps) {
    const setIsHovering = useSetAtom(videoCoreHoveringControlBarAtom)
    // Make sure that no hover state of the desktop layout remains, because it would keep the controls visible.
    useEffect(() => setIsHovering(false), [setIsHovering])
    return (
        <PlayerMobileControlBar
            {...props}
            paused={useAtomValue(videoCorePausedAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            cursorBusy={useAtomValue(controlsInViewAtom) === "all"}
            isSwiping={useAtomValue(videoCoreSwipingAtom)}
        />
    )
}

/** Returns true while `isGoingOn` is true and for 200 ms afterwards. */
function useIsRecent(isGoingOn: boolean): boolean {
    const [isRecent, setIsRecent] = useState(isGoingOn)
    useEffect(() => {
        if (isGoingOn) {
            setIsRecent(true)
            return
        }
        const timer = setTimeout(() => setIsRecent(false), 200)
        return () => clearTimeout(timer)
    }, [isGoingOn])
    return isGoingOn || isRecent
}
