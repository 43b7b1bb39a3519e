import { type ComponentProps, useContext, useEffect, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { ContentSwapContext } from "@/ui/layout/content-swap"
import { type MotionState, type MotionTiming, motionOptions, motionStyle } from "@/ui/layout/page-motion"

export type PageWrapperProps = ComponentProps<"div"> & {
    /** The appearance at the start of the entrance animation. If undefined, there is no such animation. */
    initial?: MotionState
    /** The appearance after the entrance animation. Defaults to the normal appearance. */
    animate?: MotionState
    /** The appearance at the end of the exit animation, which plays when a `ContentSwap` replaces the content. */
    exit?: MotionState
    transition?: MotionTiming
}

/** The container of a page's content, with optional entrance and exit animations. */
export function PageWrapper({ ref, initial, animate, exit, transition, className, style, ...rest }: PageWrapperProps) {
    const block = useRef<HTMLDivElement>(null)
    const swap = useContext(ContentSwapContext)

    const move = useLatestCallback((from: MotionState = {}, to: MotionState = {}, fill: FillMode = "backwards") => {
        if (prefersReducedMotion()) return
        return block.current?.animate([motionStyle(from), motionStyle(to)], { ...motionOptions(transition), fill })
    })
    const enter = useLatestCallback(() => {
        if (initial && swap?.hasSwapped.current !== false) move(initial, animate)
    })
    const leave = useLatestCallback(() => (exit ? move(animate, exit, "both") : undefined))

    useLayoutEffect(() => enter(), [enter])
    useEffect(() => {
        swap?.leavers.add(leave)
        return () => {
            swap?.leavers.delete(leave)
        }
    }, [swap, leave])

    return (
        <div ref={ref} data-page-wrapper-container>
            <div
                data-page-wrapper
                {...rest}
                ref={block}
                className={cn("relative z-5", className)}
                style={animate ? { ...motionStyle(animate), ...style } : style}
            />
        </div>
    )
}
