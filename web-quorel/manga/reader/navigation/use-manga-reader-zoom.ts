import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useCallback } from "react"
import { mangaReaderZoomAtom } from "../reader-view-state"
import { showChapterReaderFlashMessageAtom } from "./flash-message"

const STEP = 0.1
const MIN_ZOOM = 0.5
const MAX_ZOOM = 3

/** Limits the zoom to its range and to two decimals. Returns 1 if `zoom` isn't a finite number. */
export function clampMangaZoom(zoom: number): number {
    if (!Number.isFinite(zoom)) return 1
    return Math.min(Math.max(Math.round(zoom * 100) / 100, MIN_ZOOM), MAX_ZOOM)
}

export function useMangaReaderZoom() {
    const store = useStore()
    const showMessage = useSetAtom(showChapterReaderFlashMessageAtom)

    const setZoom = useCallback(
        (value: number | ((zoom: number) => number), tells = true) => {
            const before = store.get(mangaReaderZoomAtom)
            const zoom = clampMangaZoom(typeof value === "function" ? value(before) : value)
            if (zoom === before) return
            store.set(mangaReaderZoomAtom, zoom)
            if (tells) showMessage({ message: `Zoom: ${Math.round(zoom * 100)}%` })
        },
        [store, showMessage],
    )

    return {
        pageZoom: useAtomValue(mangaReaderZoomAtom),
        setZoom,
        zoomIn: () => setZoom((zoom) => zoom + STEP),
        zoomOut: () => setZoom((zoom) => zoom - STEP),
        resetZoom: () => setZoom(1),
    }
}
