import { type RefObject, useEffect } from "react"
import { dragToScroll } from "@/ui/media/drag-to-scroll"

/**
 * Smallest `deltaY` of a mouse wheel, in pixels. Smaller values usually come from touchpads and are scrolled without
 * easing.
 */
const NOTCH = 50
const WHEEL_FACTOR = 1.2
/** Share of the remaining distance that is scrolled in each frame. */
const EASING = 0.15

const DRAG = { reach: 1.5, decayRate: 0.95, safeDisplacement: 5, applyRubberBandEffect: false }

/** Scrolls an element horizontally with the mouse wheel and by dragging. */
export function useStripScrolling(strip: RefObject<HTMLElement | null>): void {
    useEffect(() => {
        const element = strip.current
        if (!element) return
        const listeners = new AbortController()
        const { signal } = listeners
        element.addEventListener("wheel", createWheelScrolling(element, signal), { signal, passive: false })
        addDragScrolling(element, signal)
        return () => listeners.abort()
    }, [strip])
}

function createWheelScrolling(element: HTMLElement, signal: AbortSignal): (event: WheelEvent) => void {
    // Unlike `scrollLeft`, these positions aren't rounded. Otherwise, the last steps of the easing would have no effect.
    let position = 0
    let target = 0
    let frame = 0
    const stop = () => {
        cancelAnimationFrame(frame)
        frame = 0
    }
    signal.addEventListener("abort", stop)
    element.addEventListener("mousedown", stop, { signal })

    const ease = () => {
        const rest = target - position
        const isThere = Math.abs(rest) <= 0.5
        position = isThere ? target : position + rest * EASING
        element.scrollLeft = position
        frame = isThere ? 0 : requestAnimationFrame(ease)
    }
    return (event) => {
        const { deltaX, deltaY, deltaMode } = event
        if (deltaX === 0 && deltaY === 0) return
        event.preventDefault()
        if (Math.abs(deltaY) < NOTCH && deltaMode === WheelEvent.DOM_DELTA_PIXEL) {
            stop()
            element.scrollLeft += Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : deltaY
            return
        }
        const end = element.scrollWidth - element.clientWidth
        if (frame === 0) position = target = element.scrollLeft
        target = Math.min(Math.max(target + deltaY * WHEEL_FACTOR, 0), end)
        if (frame === 0) frame = requestAnimationFrame(ease)
    }
}

function addDragScrolling(element: HTMLElement, signal: AbortSignal): void {
    let endDrag: (() => void) | undefined
    const start = (press: MouseEvent) => {
        const isLeftButtonAlone = press.buttons === 1
        if (!isLeftButtonAlone) return
        endDrag?.()
        endDrag = dragToScroll(element, press, DRAG)
    }
    element.addEventListener("mousedown", start, { signal })
    element.addEventListener("wheel", () => endDrag?.(), { signal, passive: true })
    signal.addEventListener("abort", () => endDrag?.())
}
