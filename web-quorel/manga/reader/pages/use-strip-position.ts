import { useAtomValue, useStore } from "jotai"
import { type RefObject, useCallback, useLayoutEffect, useRef } from "react"
import { mangaReaderCurrentPageAtom, mangaReaderIsLastPageAtom, mangaReaderZoomAtom } from "../reader-view-state"
import { mangaReaderScrollRequestAtom } from "./scroll-request"
import { StripPosition } from "./strip-position"

/**
 * Keeps the strip's position in sync with the current page, which other components may also change. A new value of
 * `pages` starts a new strip.
 */
export function useStripPosition(view: RefObject<HTMLElement | null>, pages: unknown) {
    const store = useStore()
    const zoom = useAtomValue(mangaReaderZoomAtom)
    const position = useRef<StripPosition>(undefined)

    // Zooming has scrolled the view to keep the spot under the pointer in place, so use the new position.
    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the zoom changes
    useLayoutEffect(() => position.current?.adoptView(), [zoom])

    // biome-ignore lint/correctness/useExhaustiveDependencies: new pages need a new strip
    useLayoutEffect(() => {
        const element = view.current
        if (!element) return
        let shownPage: number | undefined
        const strip = new StripPosition(element, {
            onPage(page) {
                shownPage = page
                store.set(mangaReaderCurrentPageAtom, page)
            },
            onEnd: (isReached) => store.set(mangaReaderIsLastPageAtom, isReached),
        })
        position.current = strip

        function showCurrentPage(): void {
            shownPage = store.get(mangaReaderCurrentPageAtom)
            strip.show(shownPage)
        }
        showCurrentPage()

        const listening = new AbortController()
        const { signal } = listening
        element.addEventListener("scroll", () => strip.handleScroll(), { passive: true, signal })
        const observer = new ResizeObserver(() => strip.handleLayout())
        for (const each of [element, ...element.children]) observer.observe(each)
        const stopListening = [
            store.sub(mangaReaderScrollRequestAtom, showCurrentPage),
            store.sub(mangaReaderCurrentPageAtom, () => {
                if (store.get(mangaReaderCurrentPageAtom) !== shownPage) showCurrentPage()
            }),
        ]
        return () => {
            listening.abort()
            observer.disconnect()
            for (const stop of stopListening) stop()
        }
    }, [view, store, pages])

    return {
        handleLoad: useCallback(() => position.current?.handleLoad(), []),
        turn: (step: 1 | -1) => position.current?.turn(step),
    }
}
