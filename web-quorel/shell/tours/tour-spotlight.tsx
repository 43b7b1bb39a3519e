/*
 * Draws the dark layer between the page and a step's card, either with a hole around the target or
 * without one. The caller supplies the box, the window's size and the click handler, and decides
 * what a click means from its coordinates. Both variants share their darkness and fade.
 */
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import type { Size } from "@/ui/foundation/use-element-size"
import { ENTER, FADE_AWAY } from "@/ui/overlays/panel-motion"
import type { Box } from "./tour-card-place"

/**
 * Used for the hole and for the outline around it, so that their corners coincide.
 */
const CORNER = 8
const LIGHT = "rgba(166, 135, 244, 0.4)"

const FADE = ["fade-in-0 fill-mode-forwards duration-300", ENTER, FADE_AWAY]

export interface TourSpotlightProps extends ComponentProps<"svg"> {
    /**
     * In window coordinates and with the padding included, because the SVG is fixed to the
     * window's top left corner.
     */
    spotlight: Box
    viewport: Size
}

/** Darkens the page around the spotlight. Receives all clicks on the page, including those inside the spotlight. */
export function TourSpotlight({ spotlight, viewport, ...rest }: TourSpotlightProps) {
    // The passed props come first, so the ones set here win. A `className` from the caller is
    // replaced, not merged.
    return (
        <svg
            {...rest}
            aria-hidden="true"
            width={viewport.width}
            height={viewport.height}
            pointerEvents="all"
            className={cn("fixed inset-0 z-tour", FADE)}
        >
            <filter id="tour-spotlight-glow" x="-20%" y="-20%" width="140%" height="140%">
                <feGaussianBlur stdDeviation={3} result="glow" />
                <feMerge>
                    <feMergeNode in="glow" />
                    <feMergeNode in="SourceGraphic" />
                </feMerge>
            </filter>
            <path d={drawMask(spotlight, viewport)} fill="rgba(0, 0, 0, 0.7)" fillRule="evenodd" />
            <rect
                x={spotlight.left}
                y={spotlight.top}
                width={spotlight.width}
                height={spotlight.height}
                rx={CORNER}
                fill="none"
                stroke={LIGHT}
                strokeWidth={2}
                filter="url(#tour-spotlight-glow)"
                className="fade-in-0 fill-mode-backwards delay-100 duration-400 motion-safe:animate-in"
            />
        </svg>
    )
}

/** Returns an SVG path that covers the window except for the spotlight. */
function drawMask({ top, left, width, height }: Box, viewport: Size): string {
    // A box at 92, 92 that is 216 wide and 66 high has its right edge at 308 and its bottom at
    // 158. Its top edge runs from 100 to 300, and each corner curves over the remaining 8 pixels.
    // The box should be at least 16 pixels wide and high, or opposite corners overlap.
    const right = left + width
    const bottom = top + height
    const page = `M0 0H${viewport.width}V${viewport.height}H0Z`
    const hole = [
        `M${left + CORNER} ${top}`,
        `H${right - CORNER}Q${right} ${top} ${right} ${top + CORNER}`,
        `V${bottom - CORNER}Q${right} ${bottom} ${right - CORNER} ${bottom}`,
        `H${left + CORNER}Q${left} ${bottom} ${left} ${bottom - CORNER}`,
        `V${top + CORNER}Q${left} ${top} ${left + CORNER} ${top}Z`,
    ]
    // Both outlines belong to one path, and its `evenodd` rule leaves the area enclosed by both
    // unfilled.
    return page + hole.join("")
}

/** Darkens the whole page. */
export function TourModalBackdrop(props: ComponentProps<"div">) {
    return <div {...props} aria-hidden="true" className={cn("fixed inset-0 z-tour bg-black/70", FADE)} />
}
