import { useAtomValue, useStore } from "jotai"
import { type RefObject, useEffect, useLayoutEffect, useRef } from "react"
import { mangaReaderZoomAtom } from "../reader-view-state"

const PAGE = "[id^='page-']"

interface Point {
    x: number
    y: number
}

/** What is to stay under the pointer once the new zoom has been laid out. */
interface ZoomAnchor {
    pointer: Point
    /** The picture under the pointer, or else what the view scrolls over. */
    picture: Element | undefined
    /** Where in it the pointer is, as a share of its width and height. */
    spot: Point
    isWaiting: boolean
}

/** The view's positions are rounded. */
const TOLERANCE = 1

/** The spot under the pointer stays there, however the zoom is changed. */
export function useZoomAtPointer(view: RefObject<HTMLElement | null>): void {
    const store = useStore()
    const zoom = useAtomValue(mangaReaderZoomAtom)
    // Outside, until the mouse has moved.
    const pointer = useRef<Point>({ x: -1, y: -1 })
    const anchor = useRef<ZoomAnchor>(undefined)

    useEffect(() => {
        function handleMove({ clientX, clientY }: MouseEvent): void {
            pointer.current = { x: clientX, y: clientY }
        }
        const listening = new AbortController()
        // Before the view hears of the wheel.
        const options = { passive: true, capture: true, signal: listening.signal }
        window.addEventListener("mousemove", handleMove, options)
        window.addEventListener("wheel", handleMove, options)
        return () => listening.abort()
    }, [])

    useEffect(() => {
        // The new zoom isn't laid out yet.
        return store.sub(mangaReaderZoomAtom, () => {
            if (!view.current) return
            const point = findPoint(view.current, pointer.current)
            // Over many steps, the view's rounded positions would add up to a way.
            const last = anchor.current && { ...anchor.current, pointer: point, isWaiting: true }
            anchor.current = last && isUnderPointer(view.current, last) ? last : locate(view.current, point)
        })
    }, [store, view])

    // biome-ignore lint/correctness/useExhaustiveDependencies: the new zoom is what moves the pages
    useLayoutEffect(() => {
        if (!view.current || !anchor.current?.isWaiting) return
        const { x: left, y: top } = findDistance(view.current, anchor.current)
        view.current.scrollBy({ left, top, behavior: "instant" })
        anchor.current.isWaiting = false
    }, [view, zoom])
}

/** While the mouse is elsewhere, as in the settings, the view's middle stays where it is. */
function findPoint(view: HTMLElement, pointer: Point): Point {
    if (view.contains(document.elementFromPoint(pointer.x, pointer.y))) return pointer
    const { left, top, width, height } = view.getBoundingClientRect()
    return { x: left + width / 2, y: top + height / 2 }
}

function locate(view: HTMLElement, pointer: Point): ZoomAnchor {
    const pages = [...view.querySelectorAll(PAGE)].filter((page) => page.getClientRects().length > 0)
    const beside = pages.find((page) => page.getBoundingClientRect().bottom > pointer.y)
    const page = document.elementFromPoint(pointer.x, pointer.y)?.closest(PAGE) ?? beside ?? pages.at(-1)
    const picture = page?.querySelector("img") ?? undefined
    const { left, top, width, height } = measure(view, picture)
    return { pointer, picture, spot: { x: (pointer.x - left) / width, y: (pointer.y - top) / height }, isWaiting: true }
}

/** How far the anchor's spot lies from the pointer. */
function findDistance(view: HTMLElement, { pointer, picture, spot }: ZoomAnchor): Point {
    const { left, top, width, height } = measure(view, picture?.isConnected ? picture : undefined)
    return { x: left + spot.x * width - pointer.x, y: top + spot.y * height - pointer.y }
}

/** Not after the user has scrolled or turned the page. */
function isUnderPointer(view: HTMLElement, anchor: ZoomAnchor): boolean {
    const { x, y } = findDistance(view, anchor)
    return Math.abs(x) <= TOLERANCE && Math.abs(y) <= TOLERANCE
}

/** The box of the picture, or else of everything in the view. */
function measure(view: HTMLElement, picture: Element | undefined) {
    if (picture) return picture.getBoundingClientRect()
    const { left, top } = view.getBoundingClientRect()
    return {
        left: left - view.scrollLeft,
        top: top - view.scrollTop,
        width: view.scrollWidth,
        height: view.scrollHeight,
    }
}
