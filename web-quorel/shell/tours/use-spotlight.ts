import { useLayoutEffect, useState } from "react"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { Box } from "./tour-card-place"

/** Stands for no spotlight. */
export const EMPTY_SPOTLIGHT_RECT: Box = { top: 0, left: 0, width: 0, height: 0 }

const PADDING = 8

/** A page that has just opened still moves into its place, which no event tells. */
const PAGE_MOVES_FOR = 1000

/** The box around the target, wherever the page takes it. */
export function useSpotlight(target: string | undefined, padding = PADDING, isFollowing = true): Box {
    const [spotlight, setSpotlight] = useState(EMPTY_SPOTLIGHT_RECT)

    useLayoutEffect(() => {
        if (!isFollowing || !target) return
        let element = document.querySelector(target)
        let frame = 0
        const startedAt = performance.now()

        function measure(): void {
            frame = 0
            // A page that loads its data anew may have replaced it.
            if (!element?.isConnected) element = document.querySelector(target as string)
            const bounds = element?.getBoundingClientRect()
            // What is hidden, such as the sidebar of a narrow window, has no size.
            const box = bounds?.width && bounds.height ? growBox(bounds, padding) : EMPTY_SPOTLIGHT_RECT
            setSpotlight((last) => (isSameBox(last, box) ? last : box))
            if (performance.now() - startedAt < PAGE_MOVES_FOR) measureSoon()
        }
        function measureSoon(): void {
            frame ||= requestAnimationFrame(measure)
        }

        measure()
        const behavior = prefersReducedMotion() ? "instant" : "smooth"
        element?.scrollIntoView({ behavior, block: "nearest", inline: "nearest" })

        const end = new AbortController()
        // Scrolling doesn't bubble: capturing also hears what scrolls inside the page.
        document.addEventListener("scroll", measureSoon, { capture: true, passive: true, signal: end.signal })
        window.addEventListener("resize", measureSoon, { signal: end.signal })
        const sizes = new ResizeObserver(measureSoon)
        sizes.observe(document.body)
        if (element) sizes.observe(element)

        return () => {
            cancelAnimationFrame(frame)
            end.abort()
            sizes.disconnect()
        }
    }, [target, padding, isFollowing])

    return spotlight
}

function growBox({ top, left, width, height }: Box, padding: number): Box {
    return { top: top - padding, left: left - padding, width: width + 2 * padding, height: height + 2 * padding }
}

function isSameBox(one: Box, other: Box): boolean {
    return (["top", "left", "width", "height"] as const).every((side) => one[side] === other[side])
}
