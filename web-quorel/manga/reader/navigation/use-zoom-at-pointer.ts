import { useAtomValue, useStore } from "jotai"
import { type RefObject, useEffect, useLayoutEffect, useRef } from "react"
import { mangaReaderZoomAtom } from "../reader-view-state"

const PAGE = "[id^='page-']"

interface Point {
    x: number
    y: number
}

/** A point in the pages that must stay under the pointer when the zoom changes. */
interface ZoomAnchor {
    pointer: Point
    /**
     * Image of the page at the pointer, or of a page nearby. If undefined, the view's whole content is used instead.
     */
    picture: Element | undefined
    /** The pointer's position as a fraction of the image's width and height. */
    spot: Point
    isWaiting: boolean
}

/**
 * Maximum distance in pixels between the pointer and a point that counts as being under it. Not 0, because scroll
 * positions are rounded.
 */
const TOLERANCE = 1

/** Keeps the spot under the pointer in place whenever the zoom changes. */
export function useZoomAtPointer(view: RefObject<HTMLElement | null>): void {
    const store = useStore()
    const zoom = useAtomValue(mangaReaderZoomAtom)
    // The pointer's last known position. Outside the view until the mouse moves.
    const pointer = useRef<Point>({ x: -1, y: -1 })
    const anchor = useRef<ZoomAnchor>(undefined)

    useEffect(() => {
        function handleMove({ clientX, clientY }: MouseEvent): void {
            pointer.current = { x: clientX, y: clientY }
        }
        const listening = new AbortController()
        // Capture events, to update the position before the view handles the wheel.
        const options = { passive: true, capture: true, signal: listening.signal }
        window.addEventListener("mousemove", handleMove, options)
        window.addEventListener("wheel", handleMove, options)
        return () => listening.abort()
    }, [])

    useEffect(() => {
        // This runs before the pages change size, so the point under the pointer can still be determined.
        return store.sub(mangaReaderZoomAtom, () => {
            if (!view.current) return
            const point = findPoint(view.current, pointer.current)
            // Reuse the last anchor if possible, because rounding errors would add up over many steps.
            const last = anchor.current && { ...anchor.current, pointer: point, isWaiting: true }
            anchor.current = last && isUnderPointer(view.current, last) ? last : locate(view.current, point)
        })
    }, [store, view])

    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the zoom changes
    useLayoutEffect(() => {
        if (!view.current || !anchor.current?.isWaiting) return
        const { x: left, y: top } = findDistance(view.current, anchor.current)
        view.current.scrollBy({ left, top, behavior: "instant" })
        anchor.current.isWaiting = false
    }, [view, zoom])
}

/** Returns the pointer's position, or the center of the view if the mouse is elsewhere, such as in the settings. */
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

/** Returns the distance from the pointer to the anchor's spot. */
function findDistance(view: HTMLElement, { pointer, picture, spot }: ZoomAnchor): Point {
    const { left, top, width, height } = measure(view, picture?.isConnected ? picture : undefined)
    return { x: left + spot.x * width - pointer.x, y: top + spot.y * height - pointer.y }
}

/**
 * Whether the anchor's spot is still under the pointer. False after the user has moved the mouse, scrolled or turned
 * the page.
 */
function isUnderPointer(view: HTMLElement, anchor: ZoomAnchor): boolean {
    const { x, y } = findDistance(view, anchor)
    return Math.abs(x) <= TOLERANCE && Math.abs(y) <= TOLERANCE
}

/** Returns the bounds of the image, or else of the view's whole content. */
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
