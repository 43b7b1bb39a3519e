import { useLayoutEffect, useState } from "react"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { Box } from "./tour-card-place"

/** Used if there is no spotlight. Compare it by reference. */
export const EMPTY_SPOTLIGHT_RECT: Box = { top: 0, left: 0, width: 0, height: 0 }

const PADDING = 8

/**
 * Time in ms during which the target is measured in every frame. A newly opened page still shifts its layout, which
 * triggers no scroll or resize event.
 */
const PAGE_MOVES_FOR = 1000

/** Returns the box around the target, and updates it when the target moves. */
export function useSpotlight(target: string | undefined, padding = PADDING, isFollowing = true): Box {
    const [spotlight, setSpotlight] = useState(EMPTY_SPOTLIGHT_RECT)

    useLayoutEffect(() => {
        if (!isFollowing || !target) return
        let element = document.querySelector(target)
        let frame = 0
        const startedAt = performance.now()

        function measure(): void {
            frame = 0
            // The page may have replaced the element when its data was reloaded.
            if (!element?.isConnected) element = document.querySelector(target as string)
            const bounds = element?.getBoundingClientRect()
            // Hidden elements, such as the sidebar in narrow windows, have no size.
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
        // Scroll events don't bubble, so capture them to include those of elements inside the page.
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
