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
    pointer: Point
    /** The picture under the pointer, or else what the view scrolls over. */
    picture: Element | undefined
    /** Where in it the pointer is, as a share of its width and height. */
    spot: Point
    /** Where this has scrolled the view to. */
    scrolledTo?: Point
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
        const listening = new AbortController()
        // Before the view hears of the wheel.
        const options = { passive: true, capture: true, signal: listening.signal }
        window.addEventListener("mousemove", handleMove, options)
        window.addEventListener("wheel", handleMove, options)
        return () => listening.abort()
    }, [])

    // biome-ignore lint/correctness/useExhaustiveDependencies: the new zoom is what moves the pages
    useLayoutEffect(() => {
        if (!view.current || !anchor.current || anchor.current.scrolledTo) return
        keepInPlace(view.current, anchor.current)
        anchor.current.scrolledTo = scrollOf(view.current)
    }, [view, zoom])

    return useCallback(
        (change) => {
            const before = store.get(mangaReaderZoomAtom)
            const target = clampMangaZoom(change(before))
            if (!view.current || target === before) return
            const point = findPoint(view.current, pointer.current)
            // Over many steps, the view's rounded positions would add up to a way.
            const last = anchor.current
            const isSame = last && isAt(last.pointer, point) && isAt(last.scrolledTo, scrollOf(view.current))
            anchor.current = isSame ? { ...last, scrolledTo: undefined } : locate(view.current, point)
            setZoom(target)
        },
        [store, view, setZoom],
    )
}

const scrollOf = ({ scrollLeft, scrollTop }: Element): Point => ({ x: scrollLeft, y: scrollTop })
const isAt = (one: Point | undefined, other: Point) => one?.x === other.x && one.y === other.y

/** Until the mouse has moved, the view's middle stays where it is. */
function findPoint(view: HTMLElement, pointer: Point): Point {
    const { left, top, width, height } = view.getBoundingClientRect()
    return { x: pointer.x || left + width / 2, y: pointer.y || top + height / 2 }
}

function locate(view: HTMLElement, pointer: Point): ZoomAnchor {
    const pages = [...view.querySelectorAll(PAGE)].filter((page) => page.getClientRects().length > 0)
    const beside = pages.find((page) => page.getBoundingClientRect().bottom > pointer.y)
    const page = document.elementFromPoint(pointer.x, pointer.y)?.closest(PAGE) ?? beside ?? pages.at(-1)
    const picture = page?.querySelector("img") ?? undefined
    const { left, top, width, height } = measure(view, picture)
    return { pointer, picture, spot: { x: (pointer.x - left) / width, y: (pointer.y - top) / height } }
}

function keepInPlace(view: HTMLElement, { pointer, picture, spot }: ZoomAnchor): void {
    const { left, top, width, height } = measure(view, picture?.isConnected ? picture : undefined)
    view.scrollTo({
        left: view.scrollLeft + left + spot.x * width - pointer.x,
        top: view.scrollTop + top + spot.y * height - pointer.y,
        behavior: "instant",
    })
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
