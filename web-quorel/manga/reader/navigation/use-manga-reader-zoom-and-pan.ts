import { type RefObject, useEffect } from "react"
import { useDragPanning } from "./use-drag-panning"
import { useMangaReaderZoom } from "./use-manga-reader-zoom"
import { useZoomAtPointer } from "./use-zoom-at-pointer"

const STEP = 0.1
/**
 * Wheel events with at least this `deltaY` come from a mouse wheel, not from a pinch. `watchControl` alone can't
 * distinguish them, because it misses a Ctrl key that was pressed in another window.
 */
const NOTCH = 50

/**
 * Makes the window's zoom gestures and shortcuts zoom the pages instead, and lets the user scroll enlarged pages by
 * dragging.
 */
export function useMangaReaderZoomAndPan(view: RefObject<HTMLElement | null>): void {
    const { pageZoom, setZoom } = useMangaReaderZoom()
    useZoomAtPointer(view)
    useDragPanning(view, pageZoom > 1)

    useEffect(() => {
        const listening = new AbortController()
        const { signal } = listening
        const isControlHeld = watchControl(signal)
        let pinchedZoom = 1

        function handleWheel(event: WheelEvent): void {
            if (!event.ctrlKey && !event.metaKey) return
            event.preventDefault()
            const isPinch = !event.metaKey && !isControlHeld() && Math.abs(event.deltaY) < NOTCH
            if (isPinch) pinch(event.deltaY)
            else setZoom((zoom) => zoom + (event.deltaY < 0 ? STEP : -STEP))
        }

        /** Zooms by the ratio of the pinch. The browser reports the ratio's natural logarithm, multiplied by -100. */
        function pinch(spread: number): void {
            setZoom((zoom) => {
                // Continue from the unrounded zoom, because the small steps of a slow pinch would be lost to rounding.
                const start = Math.abs(pinchedZoom - zoom) < 0.01 ? pinchedZoom : zoom
                pinchedZoom = start * Math.exp(-spread / 100)
                return pinchedZoom
            })
        }

        function handleKey(event: KeyboardEvent): void {
            const change = (event.ctrlKey || event.metaKey) && ZOOM_KEYS[event.key]
            if (!change || isTypedInto(document.activeElement)) return
            event.preventDefault()
            event.stopPropagation()
            setZoom(change)
        }

        view.current?.addEventListener("wheel", handleWheel, { passive: false, signal })
        window.addEventListener("keydown", handleKey, { capture: true, signal })
        return () => listening.abort()
    }, [view, setZoom])
}

/**
 * Returns a function that checks whether Ctrl is held. Wheel events don't reveal that, because browsers also set
 * `ctrlKey` for a pinch.
 */
function watchControl(signal: AbortSignal): () => boolean {
    let isHeld = false
    const note = (event: KeyboardEvent): void => {
        isHeld = event.ctrlKey
    }
    window.addEventListener("keydown", note, { capture: true, signal })
    window.addEventListener("keyup", note, { capture: true, signal })
    // Ctrl may be released in another window.
    window.addEventListener("blur", () => (isHeld = false), { signal })
    return () => isHeld
}

const ZOOM_KEYS: { [key: string]: ((zoom: number) => number) | undefined } = {
    "=": (zoom) => zoom + STEP,
    "+": (zoom) => zoom + STEP,
    "-": (zoom) => zoom - STEP,
    "0": () => 1,
}

function isTypedInto(element: Element | null): boolean {
    return !!element?.matches("input, textarea, [contenteditable='true'], [data-key-recorder]")
}
