import { type RefObject, useEffect } from "react"
import { useDragPanning } from "./use-drag-panning"
import { useMangaReaderZoom } from "./use-manga-reader-zoom"
import { useZoomAtPointer } from "./use-zoom-at-pointer"

const STEP = 0.1
/** Fingers never spread as far at once as a wheel turns, whose Ctrl another window may have heard. */
const NOTCH = 50

/** Zooms a view of pages by wheel and keys, the window's own zoom aside, and moves the enlarged pages by dragging. */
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

        /** By as much as the fingers spread, of which the engine gives the logarithm, times -100. */
        function pinch(spread: number): void {
            setZoom((zoom) => {
                // The zoom in use is rounded, and would swallow the steps of a slow pinch.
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

/** A pinch, too, comes as a wheel with Ctrl, and only the keys tell whether it is held. */
function watchControl(signal: AbortSignal): () => boolean {
    let isHeld = false
    const note = (event: KeyboardEvent): void => {
        isHeld = event.ctrlKey
    }
    window.addEventListener("keydown", note, { capture: true, signal })
    window.addEventListener("keyup", note, { capture: true, signal })
    // Another window hears of its release.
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
