/*
 * Drives `StripPosition` through a fake column of pages whose boxes are calculated from a list of
 * heights and one scroll position. Loading, resizing and scrolling change these numbers, then call
 * the handlers in the order a browser would. The tests check where pages end up in the view and
 * what the listener was told last.
 */
import { beforeEach, expect, test, vi } from "vitest"
import { StripPosition } from "./strip-position"

const VIEW_HEIGHT = 800
/**
 * A page grows by 800 when it loads, which pushes everything below it down by as much.
 */
const UNKNOWN = 200
const LOADED = 1000

/** Simulates a browser's layout of a column of pages. */
function createStrip(count: number) {
    const heights = Array<number>(count).fill(UNKNOWN)
    let viewHeight = VIEW_HEIGHT
    const view = document.createElement("div")
    const contentHeight = () => heights.reduce((sum, height) => sum + height, 0)
    const boxAt = (top: number, height: number) => ({ top, height, bottom: top + height }) as DOMRect
    let scrollTop = 0
    let hasScrolled = false
    Object.defineProperties(view, {
        clientHeight: { get: () => viewHeight },
        scrollHeight: { get: contentHeight },
        scrollTop: { get: () => scrollTop },
    })
    view.getBoundingClientRect = () => boxAt(0, viewHeight)
    view.scrollTo = vi.fn(({ top = 0 }: ScrollToOptions) => {
        const before = scrollTop
        // Limits the position to the content, as a browser does. While all 24 pages are loading,
        // the content is 4800 high, so page 23 can't get to the top until it has grown.
        scrollTop = Math.max(0, Math.min(top, contentHeight() - viewHeight))
        hasScrolled ||= scrollTop !== before
    }) as typeof view.scrollTo
    heights.forEach((_, index) => {
        const page = document.createElement("div")
        page.id = `page-${index}`
        page.dataset.isLoading = "true"
        page.getBoundingClientRect = () =>
            boxAt(heights.slice(0, index).reduce((sum, height) => sum + height, 0) - scrollTop, heights[index] ?? 0)
        view.append(page)
    })

    const seen = { page: undefined as number | undefined, isEnd: false }
    const strip = new StripPosition(view, {
        onPage(page) {
            seen.page = page
        },
        onEnd(isEnd) {
            seen.isEnd = isEnd
        },
    })
    // Sends the scroll event after the scrolling code has returned, and only if the position
    // really changed. The flag is cleared last, so scrolling done by `handleScroll` itself causes
    // no further event.
    function tellOfScrolling() {
        if (hasScrolled) strip.handleScroll()
        hasScrolled = false
    }
    return {
        strip,
        seen,
        topOf: (page: number) => view.children[page]?.getBoundingClientRect().top,
        load(...pages: number[]) {
            for (const page of pages) {
                heights[page] = LOADED
                ;(view.children[page] as HTMLElement).dataset.isLoading = "false"
                strip.handleLoad()
                tellOfScrolling()
            }
        },
        /** Like a browser, limits the scroll position and sends the scroll event before reporting the resize. */
        resize(height: number, pageHeight: number) {
            viewHeight = height
            heights.fill(pageHeight)
            view.scrollTo({ top: scrollTop })
            tellOfScrolling()
            strip.handleLayout()
            tellOfScrolling()
        },
        scrollBy(distance: number) {
            view.scrollTo({ top: scrollTop + distance })
            tellOfScrolling()
        },
    }
}

beforeEach(() => {
    // `isPageInView` measures against the window, not the view, so both need the same height.
    vi.stubGlobal("innerHeight", VIEW_HEIGHT)
    return () => vi.unstubAllGlobals()
})

/**
 * With -1 as the page, no index is left out.
 */
const others = (count: number, page: number) =>
    Array.from({ length: count }, (_, index) => index).filter((each) => each !== page)

test.each([0, 14, 23])("keeps page %i of 24 in place while other pages load", (page) => {
    const { strip, seen, topOf, load } = createStrip(24)
    strip.show(page)
    // Loading the other pages from last to first makes pages above the shown one grow after it is
    // in place, so its position must be corrected each time.
    load(page, ...others(24, page).reverse())
    expect(topOf(page)).toBe(0)
    expect(seen.page).toBeUndefined()
})

test("reports the last visible page as the current one, unless it's still loading", () => {
    const { strip, seen, load, scrollBy } = createStrip(6)
    strip.show(0)
    load(0, 1, 2)
    scrollBy(900)
    expect(seen.page).toBe(1)
    // At 2600, page 2 still has 40 percent of its height below the top edge, and page 3 spans 400
    // to 600 in the view. Once loaded, page 3 ends at 1400 and still shows 40 percent, so it takes
    // over.
    scrollBy(1700)
    // Page 3 is fully visible, but still loading.
    expect(seen.page).toBe(2)
    load(3)
    expect(seen.page).toBe(3)
})

test("reports the end near the last page, but not while pages further down are still loading", () => {
    const { strip, seen, load, scrollBy } = createStrip(8)
    strip.show(0)
    load(0, 1, 2, 3)
    // The view's bottom is now at 3300, exactly 1500 from the end of the content, so only the
    // loading pages prevent the report. When they load, the content grows to 8000 and the end is
    // far away again.
    scrollBy(2500)
    expect(seen.isEnd).toBe(false)
    load(4, 5, 6, 7)
    expect(seen.isEnd).toBe(false)
    scrollBy(3500)
    expect(seen).toEqual({ page: 6, isEnd: true })
})

test("keeps the position and doesn't report the end when the view or pages are resized", () => {
    const { strip, seen, topOf, load, scrollBy, resize } = createStrip(24)
    strip.show(0)
    load(...others(24, -1))
    scrollBy(18_250)
    const before = { ...seen }
    expect(before).toEqual({ page: 18, isEnd: false })
    for (const [viewHeight, pageHeight] of [
        [500, 400],
        [1400, 300],
        [600, 3000],
        [VIEW_HEIGHT, LOADED],
    ] as const) {
        // Page 18 stays a quarter scrolled: 250 of 1000 becomes 100 of 400, then 75 of 300. The
        // stored offset isn't measured again, so the original size brings back exactly 250.
        resize(viewHeight, pageHeight)
        expect(seen).toEqual(before)
    }
    expect(topOf(18)).toBe(-250)
    scrollBy(900)
    expect(seen.page).toBe(19)
})

test("keeps reporting a page that is taller than the window as the current one while the user scrolls through it", () => {
    const { strip, seen, load, scrollBy, resize } = createStrip(6)
    strip.show(0)
    load(...others(6, -1))
    resize(VIEW_HEIGHT, 8000)
    // At first only a tenth of page 1 is in view, too little for `isPageInView`, so the page in
    // the middle of the view counts. At the last stop, page 2 starts 100 below the top and covers
    // the middle.
    const pages = [8000, 4000, 3900].map((distance) => {
        scrollBy(distance)
        return seen.page
    })
    expect(pages).toEqual([1, 1, 2])
})

test("doesn't report the end of a strip that scrolls only a short distance", () => {
    const { strip, seen, load, scrollBy } = createStrip(1)
    strip.show(0)
    load(0)
    scrollBy(200)
    expect(seen.isEnd).toBe(false)
})
