import { type PointerEvent, useRef, useState } from "react"
import type { Point } from "./webview/floating-position"

/**
 * Returns event handlers for a drag handle. Dragging continues until the pointer is released, even outside the handle,
 * and never starts on a button.
 */
export function useDrag(position: Point, onMove: (to: Point) => void) {
    const grip = useRef<Point>(undefined)
    const [isDragging, setDragging] = useState(false)

    function start(event: PointerEvent<HTMLElement>) {
        if (event.button !== 0 || (event.target as Element).closest("button")) return
        event.preventDefault()
        event.currentTarget.setPointerCapture(event.pointerId)
        grip.current = { x: event.clientX - position.x, y: event.clientY - position.y }
        setDragging(true)
    }
    function move({ clientX, clientY }: PointerEvent) {
        if (grip.current) onMove({ x: clientX - grip.current.x, y: clientY - grip.current.y })
    }
    function end() {
        grip.current = undefined
        setDragging(false)
    }
    return { isDragging, handle: { onPointerDown: start, onPointerMove: move, onLostPointerCapture: end } }
}
