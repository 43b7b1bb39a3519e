import { glide } from "./glide"
import { isPageInView } from "./page-in-view"

const END = { leastScrolled: 1000, distance: 1500 }
/** A page that lies so near to the view's top is there: positions are rounded. */
const TOLERANCE = 2

/** A point of a page, which stays at the view's upper edge whatever size the pages take. */
interface Place {
    page: number
    /** From the page's top to the point: negative where the page begins lower. */
    offset: number
    /** The page's, when the offset was taken. */
    height: number
}

interface StripListener {
    onPage(page: number): void
    onEnd(isReached: boolean): void
}

/**
 * Where the user is in a strip of pages. Only they change it, by scrolling or by choosing a page. A new layout, which
 * may make the browser scroll, too, brings the same place back into view.
 */
export class StripPosition {
    private place: Place | undefined
    /** The view when it last showed the place: by this, the user's scrolling is told from what a layout does. */
    private known: ViewState
    /** How the user came here. Nothing, once the pages are laid out otherwise: what follows isn't their doing. */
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

    /** Takes what is in view now as the place. */
    rest(): void {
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
        this.rest()
        this.cameBy = "scrolling"
        this.tell()
    }

    /** To be called when the view or its pages may have another size, before that is drawn. */
    handleLayout(): void {
        if (!this.hasNewLayout()) return
        this.cameBy = undefined
        this.restore()
    }

    /** To be called when a page has taken its own size, before that is drawn. */
    handleLoad(): void {
        const { scrollTop } = this.known
        // Below the place nothing moves it, and the user may just be scrolling on.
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

    /** How far the view is to be scrolled to show the place. */
    private findTop(): number {
        const box = this.place && this.boxes()[this.place.page]
        if (!this.place || !box) return this.view.scrollTop
        const { offset, height } = this.place
        const wanted = offset > 0 && height > 0 ? (offset * heightOf(box)) / height : offset
        return this.view.scrollTop - this.offsetOf(box) + wanted
    }

    /** Pages that still load are none that one has read, and the end is not near while they may grow. */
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

    /** Of a page several windows high, too little is ever in view. */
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
