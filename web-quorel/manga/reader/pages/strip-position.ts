import { glide } from "./glide"
import { isPageInView } from "./page-in-view"

const END = { leastScrolled: 1000, distance: 1500 }
/** In pixels. A page this close to the view's top counts as being at the top, because positions are rounded. */
const TOLERANCE = 2

/** A point in a page that stays at the view's top edge when pages change size. */
interface Place {
    page: number
    /** From the page's top to the point, in pixels. Negative if the page starts below the view's top edge. */
    offset: number
    /** Height of the page when `offset` was measured. */
    height: number
}

interface StripListener {
    onPage(page: number): void
    onEnd(isReached: boolean): void
}

/**
 * The user's position in a strip of pages. It changes only when the user scrolls, zooms or selects a page. When the
 * layout changes, which may also make the browser scroll, the same position is restored.
 */
export class StripPosition {
    private place: Place | undefined
    /**
     * The view's last known scroll position and size. Comparing them with the current ones shows whether the user has
     * scrolled or the layout has changed.
     */
    private known: ViewState
    /**
     * How the user reached the position. Undefined after a layout change, because the user didn't cause the scrolling
     * that follows.
     */
    private cameBy: "choice" | "scrolling" | undefined

    constructor(
        private readonly view: HTMLElement,
        private readonly listener: StripListener,
    ) {
        this.known = readState(view)
    }

    show(page: number): void {
        this.place = { page, offset: 0, height: 0 }
        this.cameBy = "choice"
        this.restore()
        this.tell()
    }

    /** Sets the position to what is currently in view. */
    adoptView(): void {
        const { bottom } = this.view.getBoundingClientRect()
        const boxes = this.boxes()
        const inView = boxes.filter((box) => !this.isPassed(box) && box.getBoundingClientRect().top < bottom)
        const box = inView.find((each) => !isLoading(each)) ?? inView[0]
        this.place = box && { page: boxes.indexOf(box), offset: this.offsetOf(box), height: heightOf(box) }
        this.known = readState(this.view)
        this.cameBy = undefined
    }

    handleScroll(): void {
        this.handleLayout()
        if (this.view.scrollTop === this.known.scrollTop) return
        this.adoptView()
        this.cameBy = "scrolling"
        this.tell()
    }

    /** Must be called before paint when the view or its pages may have been resized. */
    handleLayout(): void {
        if (!this.hasNewLayout()) return
        this.cameBy = undefined
        this.restore()
    }

    /** Must be called when a page has loaded, before the browser paints it at its final size. */
    handleLoad(): void {
        const { scrollTop } = this.known
        // If loading hasn't moved the position, keep the known `scrollTop`. `handleScroll` compares it with the current
        // one to detect that the user has scrolled.
        if (Math.abs(this.findTop() - scrollTop) < 0.5) this.known = { ...readState(this.view), scrollTop }
        else this.restore()
        this.tell()
    }

    turn(step: 1 | -1): void {
        const tops = this.boxes().map((box) => this.view.scrollTop - this.offsetOf(box))
        glide(this.view, (from) => {
            const next = tops.find((top) => top > from + TOLERANCE)
            const previous = tops.findLast((top) => top < from - TOLERANCE)
            return (step > 0 ? next : previous) ?? from
        })
    }

    private restore(): void {
        const top = this.findTop()
        if (Math.abs(top - this.view.scrollTop) >= 0.5) this.view.scrollTo({ top, behavior: "instant" })
        this.known = readState(this.view)
    }

    /** Returns the `scrollTop` that shows the position. */
    private findTop(): number {
        const box = this.place && this.boxes()[this.place.page]
        if (!this.place || !box) return this.view.scrollTop
        const { offset, height } = this.place
        const wanted = offset > 0 && height > 0 ? (offset * heightOf(box)) / height : offset
        return this.view.scrollTop - this.offsetOf(box) + wanted
    }

    /**
     * Reports the current page and whether the end is near. A page that is still loading is never reported as current,
     * and the end isn't near while pages further down are loading.
     */
    private tell(): void {
        if (!this.cameBy) return
        const boxes = this.boxes()
        if (this.cameBy === "scrolling") {
            const inView = boxes.findLastIndex((box) => !isLoading(box) && isPageInView(box))
            const page = inView >= 0 ? inView : this.findPageInMiddle(boxes)
            if (page >= 0) this.listener.onPage(page)
        }
        const { scrollTop, clientHeight, scrollHeight } = this.view
        const isNear = scrollTop > END.leastScrolled && scrollTop + clientHeight >= scrollHeight - END.distance
        this.listener.onEnd(isNear && boxes.every((box) => !isLoading(box) || this.isPassed(box)))
    }

    /**
     * Returns the page in the middle of the view. Needed for pages much taller than the window, because `isPageInView`
     * ignores pages of which only a small part is visible.
     */
    private findPageInMiddle(boxes: HTMLElement[]): number {
        const middle = this.view.clientHeight / 2
        return boxes.findIndex((box) => {
            const below = this.offsetOf(box) + middle
            return !isLoading(box) && below >= 0 && below < heightOf(box)
        })
    }

    private hasNewLayout(): boolean {
        const { clientHeight, scrollHeight } = this.view
        return clientHeight !== this.known.clientHeight || scrollHeight !== this.known.scrollHeight
    }

    private isPassed(box: HTMLElement): boolean {
        return this.offsetOf(box) >= heightOf(box)
    }

    private offsetOf(box: HTMLElement): number {
        return this.view.getBoundingClientRect().top - box.getBoundingClientRect().top
    }

    private boxes(): HTMLElement[] {
        return [...this.view.querySelectorAll<HTMLElement>("[id^='page-']")]
    }
}

type ViewState = Pick<HTMLElement, "scrollTop" | "clientHeight" | "scrollHeight">

const readState = ({ scrollTop, clientHeight, scrollHeight }: HTMLElement): ViewState => ({
    scrollTop,
    clientHeight,
    scrollHeight,
})
const isLoading = (box: HTMLElement) => box.dataset.isLoading === "true"
const heightOf = (box: HTMLElement) => box.getBoundingClientRect().height
