import { useAtom, useAtomValue } from "jotai"
import { type ReactNode, useCallback, useLayoutEffect } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreHoveringControlBarAtom,
    videoCorePausedAtom,
} from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { HIDDEN_BAR_SHIFT, placeControlBar } from "../../logic/control-bar-visibility"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { usePointerZone } from "../pointer/use-pointer-zone"
import { usePlayerLayout } from "../use-player-layout"
import { ControlBarGradient } from "./control-bar-gradient"
import "./control-bar.css"

/**
 * Narrow windows only have room for the buttons, so the native player hides its timestamp and volume slider. VideoCore
 * shows another control bar there.
 */
const NARROWING = [
    "-mx-2.25 h-12 max-sm:**:data-[vc-element=control-button]:size-9",
    "max-sm:**:data-[vc-element=timestamp]:hidden max-sm:**:data-[vc-element=control-volume-slider-container]:hidden",
]

export interface PlayerControlBarProps {
    paused: boolean
    isMiniPlayer: boolean
    isMobile: boolean
    /** True if the whole bar must be visible, for example because a menu is open. */
    cursorBusy: boolean
    hoveringControlBar: boolean
    onHoveringControlBarChange: (isHovering: boolean) => void
    /** The player's outer element. The pointer's position in it determines how much of the bar is visible. */
    containerElement: HTMLElement | null
    timeRange: ReactNode
    children: ReactNode
}

export function PlayerControlBar({
    paused,
    isMiniPlayer,
    isMobile,
    cursorBusy,
    hoveringControlBar,
    onHoveringControlBarChange,
    containerElement,
    timeRange,
    children,
}: PlayerControlBarProps) {
    const followed = isMobile ? null : containerElement
    const zone = usePointerZone(followed, isMiniPlayer)
    const isHeld = cursorBusy || hoveringControlBar
    const { isVisible, shift, captionLift } = isMobile
        ? placeMobileBar(paused || isHeld)
        : placeControlBar({ paused, zone, isHeld, isMiniPlayer })
    useCaptionLift(followed, captionLift)

    const hoverRef = useHover(onHoveringControlBarChange)
    return (
        <>
            <ControlBarGradient
                name="control-bar-gradient-bottom"
                isShown={(paused && (isMobile || isMiniPlayer)) || zone === "hover" || isHeld}
                className={cn("bottom-0 bg-linear-to-t", isMiniPlayer ? "h-20 from-black" : "h-28")}
            />
            {!isMiniPlayer && !isMobile && (
                <ControlBarGradient
                    name="control-bar-time-range-bottom-gradient"
                    isShown={paused && zone !== "hover" && !isHeld}
                    className="bottom-0 h-14 bg-linear-to-t duration-400"
                />
            )}
            <div
                ref={isMobile ? undefined : hoverRef}
                data-vc-element="control-bar"
                data-vc-state-visible={isVisible}
                className={cn(
                    "absolute inset-x-0 bottom-0 z-30 h-28 text-white transition-[transform,opacity] duration-300 will-change-[transform,opacity]",
                    !isVisible && "opacity-0",
                    // Lets the user drag the mini-player by the empty parts of the bar.
                    isMiniPlayer && "pointer-events-none *:pointer-events-auto",
                )}
                style={{ transform: `translateY(${shift}px)` }}
            >
                <div
                    data-vc-element="control-bar-wrapper"
                    className={cn("absolute bottom-0", isMobile ? "inset-x-2 pb-1" : "inset-x-4 pb-2")}
                >
                    {timeRange}
                    <div
                        data-vc-element="control-bar-main-section"
                        // Align the outer icons, not their larger buttons, with the ends of the timeline.
                        className={cn("flex items-center", isMiniPlayer ? "-mx-0.5 h-7" : NARROWING)}
                    >
                        {children}
                    </div>
                </div>
            </div>
        </>
    )
}

type VideoCoreControlBarProps = Pick<PlayerControlBarProps, "timeRange" | "children">

export function VideoCoreControlBar(props: VideoCoreControlBarProps) {
    const [isHovering, setIsHovering] = useAtom(videoCoreHoveringControlBarAtom)
    return (
        <PlayerControlBar
            {...props}
            {...usePlayerLayout()}
            paused={useAtomValue(videoCorePausedAtom)}
            cursorBusy={useAtomValue(controlsInViewAtom) === "all"}
            hoveringControlBar={isHovering}
            onHoveringControlBarChange={setIsHovering}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}

/**
 * Returns a ref callback that reports hovering. It uses native events, because React doesn't report that the pointer
 * left if the hovered button was removed.
 */
function useHover(onChange: (isHovering: boolean) => void) {
    const report = useLatestCallback(onChange)
    return useCallback(
        (bar: HTMLElement | null) => {
            if (!bar) return
            const end = new AbortController()
            const { signal } = end
            bar.addEventListener("pointerenter", () => report(true), { signal })
            bar.addEventListener("pointerleave", () => report(false), { signal })
            bar.addEventListener("pointercancel", () => report(false), { signal })
            return () => {
                end.abort()
                report(false)
            }
        },
        [report],
    )
}

function placeMobileBar(isVisible: boolean) {
    return { isVisible, shift: isVisible ? 0 : HIDDEN_BAR_SHIFT, captionLift: 0 }
}

function useCaptionLift(player: HTMLElement | null, lift: number): void {
    useLayoutEffect(() => {
        if (!player) return
        player.style.setProperty("--vc-caption-lift", `${lift}px`)
        return () => {
            player.style.removeProperty("--vc-caption-lift")
        }
    }, [player, lift])
}
