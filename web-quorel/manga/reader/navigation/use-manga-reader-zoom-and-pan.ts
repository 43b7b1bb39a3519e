import { type RefObject, useEffect } from "react"
import { useDragPanning } from "./use-drag-panning"
import { useMangaReaderZoom } from "./use-manga-reader-zoom"
import { useZoomAtPointer } from "./use-zoom-at-pointer"

const STEP = 0.1

/** Zooms a view of pages by wheel and keys, the window's own zoom aside, and moves the enlarged pages by dragging. */
export function useMangaReaderZoomAndPan(view: RefObject<HTMLElement | null>): void {
    const { pageZoom, setZoom } = useMangaReaderZoom()
    useZoomAtPointer(view)
    useDragPanning(view, pageZoom > 1)

    useEffect(() => {
        const listening = new AbortController()
        const { signal } = listening

        function handleWheel(event: WheelEvent): void {
            if (!event.ctrlKey && !event.metaKey) return
            event.preventDefault()
            setZoom((zoom) => zoom + (event.deltaY < 0 ? STEP : -STEP))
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

const ZOOM_KEYS: { [key: string]: ((zoom: number) => number) | undefined } = {
    "=": (zoom) => zoom + STEP,
    "+": (zoom) => zoom + STEP,
    "-": (zoom) => zoom - STEP,
    "0": () => 1,
}

function isTypedInto(element: Element | null): boolean {
    return !!element?.matches("input, textarea, [contenteditable='true'], [data-key-recorder]")
}
