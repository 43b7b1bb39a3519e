import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { springTiming } from "@/ui/layout/spring-timing"

const GLIDE = springTiming({ stiffness: 500, damping: 38 })

/** Position and size of a tab list's last marker when it unmounted. */
export type MarkerTrace = RefObject<DOMRect | null>

/** Each tab list needs its own trace, otherwise its marker could start from another list's marker. */
export function useLastMarkerRect(): MarkerTrace {
    const trace = useRef<DOMRect>(null)
    // Runs after the effects of the markers inside. If none of them has used the trace, it's outdated.
    useLayoutEffect(() => {
        trace.current = null
    })
    return trace
}

/**
 * Marks the tab that contains it, and slides there from the tab that was marked before. The marker is behind the tab's
 * label, and the other tabs are above the marked one, so that the marker also slides behind their labels.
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
 * Splits a tab's classes: the given utilities under the variant `condition` go to the marker, the rest stays on the
 * tab. The marker must match the variant itself, because Tailwind may not have generated the same classes without it.
 */
export function splitActiveClasses(classes: string, condition: string, utilities: RegExp) {
    const isMarkers = (name: string) => name.includes(`${condition}:`) && utilities.test(name)
    const names = classes.split(" ")
    return {
        markerClass: names.filter(isMarkers).join(" "),
        restClass: names.filter((name) => !isMarkers(name)).join(" "),
    }
}
