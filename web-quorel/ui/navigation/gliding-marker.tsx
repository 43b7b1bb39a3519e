import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { springTiming } from "@/ui/layout/spring-timing"

const GLIDE = springTiming({ stiffness: 500, damping: 38 })

/** Where the strip's last marker stood when it went away. */
export type MarkerTrace = RefObject<DOMRect | null>

/** Each strip of tabs has a trace of its own, so that its marker glides to none of another strip. */
export function useMarkerTrace(): MarkerTrace {
    const trace = useRef<DOMRect>(null)
    // Runs after the effects of the markers inside: what none of them took up is out of date.
    useLayoutEffect(() => {
        trace.current = null
    })
    return trace
}

/**
 * Marks the tab that it is drawn in, and comes gliding from the tab that was marked before. It lies behind the tab's
 * label; the other tabs stand above the marked one, so that it also passes behind theirs.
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
    // The size itself, not a scale, which would bend the corners and the border on the way.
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
 * Parts a tab's classes into those that the marker takes over, which are the ones of these utilities under the
 * condition of being current, and the rest. The marker must meet the condition too: taken out of it, a class would
 * often be one that no style sheet holds.
 */
export function partCurrentLook(classes: string, condition: string, utilities: RegExp) {
    const isMarkers = (name: string) => name.includes(`${condition}:`) && utilities.test(name)
    const names = classes.split(" ")
    return {
        markerClass: names.filter(isMarkers).join(" "),
        restClass: names.filter((name) => !isMarkers(name)).join(" "),
    }
}
