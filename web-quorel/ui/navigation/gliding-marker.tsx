import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { springTiming } from "@/ui/layout/spring-timing"

const GLIDE = springTiming({ stiffness: 500, damping: 38 })

/** Position and size that a tab list's previous marker had when it unmounted. */
export type MarkerTrace = RefObject<DOMRect | null>

/**
 * Returns a ref for the position of a tab list's last marker. Each tab list needs its own ref, otherwise a marker could
 * slide in from another list.
 */
export function useLastMarkerRect(): MarkerTrace {
    const trace = useRef<DOMRect>(null)
    // Reset the position after every render. A new marker has already used it, because the effects of children run
    // first.
    useLayoutEffect(() => {
        trace.current = null
    })
    return trace
}

/**
 * The background or underline of the active tab. It slides in from the previously active tab. Inactive tabs need a
 * higher z-index than the active one, so that the marker slides behind their labels.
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
 * Splits a tab's classes: `markerClass` contains those that have the variant `condition` and match `utilities`, such as
 * "data-[state=active]:bg-subtle". They keep the variant, because Tailwind may not have generated the same utilities
 * without it. The marker therefore needs the same data attribute as an active tab.
 */
export function splitActiveClasses(classes: string, condition: string, utilities: RegExp) {
    const isMarkers = (name: string) => name.includes(`${condition}:`) && utilities.test(name)
    const names = classes.split(" ")
    return {
        markerClass: names.filter(isMarkers).join(" "),
        restClass: names.filter((name) => !isMarkers(name)).join(" "),
    }
}
