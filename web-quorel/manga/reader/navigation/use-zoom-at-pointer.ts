import { useAtomValue, useStore } from "jotai"
import { type RefObject, useCallback, useEffect, useLayoutEffect, useRef } from "react"
import { mangaReaderZoomAtom } from "../reader-view-state"
import { clampMangaZoom, useMangaReaderZoom } from "./use-manga-reader-zoom"

const PAGE = "[id^='page-']"

interface Point {
    x: number
    y: number
}

/** What is to stay under the pointer once the new zoom has been laid out. */
interface ZoomAnchor {
    ratio: number
    /** From the view's corner. */
    cursor: Point
    /** In the page under the pointer, from its picture's corner. */
    inPage: Point
    pageId: string
}

/** Gives the function that zooms to what it makes of the old factor. The spot under the pointer stays there. */
export function useZoomAtPointer(view: RefObject<HTMLElement | null>): (change: (zoom: number) => number) => void {
    const store = useStore()
    const zoom = useAtomValue(mangaReaderZoomAtom)
    const { setZoom } = useMangaReaderZoom()
    const pointer = useRef<Point>({ x: 0, y: 0 })
    const anchor = useRef<ZoomAnchor>(undefined)

    useEffect(() => {
        function handleMove({ clientX, clientY }: MouseEvent): void {
            pointer.current = { x: clientX, y: clientY }
        }
        window.addEventListener("mousemove", handleMove, { passive: true })
        return () => window.removeEventListener("mousemove", handleMove)
    }, [])

    // biome-ignore lint/correctness/useExhaustiveDependencies: the new zoom is what moves the pages
    useLayoutEffect(() => {
        if (view.current && anchor.current) keepInPlace(view.current, anchor.current)
        anchor.current = undefined
    }, [view, zoom])

    return useCallback(
        (change) => {
            const before = store.get(mangaReaderZoomAtom)
            const target = clampMangaZoom(change(before))
            if (!view.current || target === before) return
            anchor.current = { ratio: target / before, ...locate(view.current, pointer.current) }
            setZoom(target)
        },
        [store, view, setZoom],
    )
}

function locate(view: HTMLElement, pointer: Point): Omit<ZoomAnchor, "ratio"> {
    const { left, top, width, height } = view.getBoundingClientRect()
    // Until the mouse has moved, the view's middle stays where it is.
    const point = { x: pointer.x || left + width / 2, y: pointer.y || top + height / 2 }
    const cursor = { x: point.x - left, y: point.y - top }
    const page = document.elementFromPoint(point.x, point.y)?.closest(PAGE) ?? view.querySelector(PAGE)
    const picture = page?.querySelector("img")?.getBoundingClientRect()
    if (!page || !picture) return { cursor, inPage: cursor, pageId: "" }
    return { cursor, inPage: { x: point.x - picture.left, y: point.y - picture.top }, pageId: page.id }
}

function keepInPlace(view: HTMLElement, { ratio, cursor, inPage, pageId }: ZoomAnchor): void {
    const picture = pageId && document.getElementById(pageId)?.querySelector("img")?.getBoundingClientRect()
    const { left, top } = view.getBoundingClientRect()
    const corner = picture
        ? { x: picture.left - left + view.scrollLeft, y: picture.top - top + view.scrollTop }
        : { x: view.scrollLeft * ratio, y: view.scrollTop * ratio }
    view.scrollTo({
        left: corner.x + inPage.x * ratio - cursor.x,
        top: corner.y + inPage.y * ratio - cursor.y,
        behavior: "instant",
    })
}
