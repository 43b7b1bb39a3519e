import { useRef } from "react"
import { useEventListener } from "@/ui/foundation/use-event-listener"

/**
 * Returns an anchor for a panel that stays where it opened, even if its trigger moves or grows. Call `measureAgain` when
 * the panel opens. The panel also moves if the window is resized.
 */
export function useFixedAnchor(triggerId: string) {
    const position = useRef<DOMRect>(undefined)
    const anchor = useRef({
        getBoundingClientRect() {
            position.current ??= document.getElementById(triggerId)?.getBoundingClientRect()
            return position.current ?? new DOMRect()
        },
    })
    const measureAgain = () => {
        position.current = undefined
    }
    // Capture the event, because the panel updates its position in its own listener.
    useEventListener("resize", measureAgain, undefined, true)
    return { anchor, measureAgain }
}
