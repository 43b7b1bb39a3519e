import { useRef } from "react"
import { useEventListener } from "@/ui/foundation/use-event-listener"

/**
 * Returns the position of a panel's trigger, to keep the panel in place while the trigger moves or grows. It is measured
 * when the panel first needs it after `measureAgain`, and after the window was resized.
 */
export function useFixedAnchor(triggerId: string) {
    const place = useRef<DOMRect>(undefined)
    const anchor = useRef({
        getBoundingClientRect() {
            place.current ??= document.getElementById(triggerId)?.getBoundingClientRect()
            return place.current ?? new DOMRect()
        },
    })
    const measureAgain = () => {
        place.current = undefined
    }
    // Capture the event, because the panel updates its position in its own listener.
    useEventListener("resize", measureAgain, undefined, true)
    return { anchor, measureAgain }
}
