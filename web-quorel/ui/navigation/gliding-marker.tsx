import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { springTiming } from "@/ui/layout/spring-timing"

const GLIDE = springTiming({ stiffness: 500, damping: 38 })

/** Position and size that a tab list's previous marker had when it unmounted. */
export type MarkerTrace = RefObject<DOMRect | null>

/**
 * Returns the trace of one tab list. If tab lists shared a trace, a marker could slide in from another list's marker.
 */
export function useLastMarkerRect(): MarkerTrace {
    const trace = useRef<DOMRect>(null)
    // The effects of the markers inside have already run, so the trace has either been used or is outdated.
    useLayoutEffect(() => {
        trace.current = null
    })
    return trace
}

/**
 * Marks the tab that contains it, and slides in from the previously marked tab. Unmarked tabs need a higher z-index
 * than the marked one, so that the marker slides behind their labels.
 */
export function GlidingMarker({ trace, className, ...rest }: ComponentProps<"span"> & { trace: MarkerTrace }) {
    const ref = useRef<HTMLSpanElement>(null)

    useLayoutEffect(() => {
        const marker = ref.current
        if (!marker) return
        if (trace.current) glideFrom(trace.current, marker)
        return () => {
            trace.current = marker.getBoundingClientRect()
        }
    }, [trace])

    return (
        <span {...rest} ref={ref} aria-hidden="true" className={cn("pointer-events-none absolute -z-1", className)} />
    )
}

function glideFrom(origin: DOMRect, marker: HTMLElement) {
    const target = marker.getBoundingClientRect()
    if (!origin.width || !target.width) return
    // Animate the size instead of `scale`, which would distort the corners and the border.
    marker.animate(
        [
            {
                translate: `${origin.left - target.left}px ${origin.top - target.top}px`,
                width: `${origin.width}px`,
                height: `${origin.height}px`,
            },
            { translate: "0 0", width: `${target.width}px`, height: `${target.height}px` },
        ],
        GLIDE,
    )
}

/**
 * Splits a tab's classes: the marker gets the given utilities that have the variant `condition`, such as
 * "data-[state=active]". These classes keep the variant, because Tailwind may not have generated them without it. The
 * marker must therefore match the variant, too.
 */
export function splitActiveClasses(classes: string, condition: string, utilities: RegExp) {
    const isMarkers = (name: string) => name.includes(`${condition}:`) && utilities.test(name)
    const names = classes.split(" ")
    return {
        markerClass: names.filter(isMarkers).join(" "),
        restClass: names.filter((name) => !isMarkers(name)).join(" "),
    }
}
