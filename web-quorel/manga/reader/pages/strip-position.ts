import { isPageInView } from "./page-in-view"

const END = { leastScrolled: 1000, distance: 1500 }
/** A page that lies so near to the view's top is there: positions are rounded. */
const TOLERANCE = 2

/** A point of a page that keeps its place in the view while pages around it change their size. */
interface Anchor {
    page: number
    /** From the page's top to the view's: negative where the page begins lower. */
    offset: number
    /** The page's, when the offset was taken. */
    height: number
}

interface StripListener {
    onPage(page: number): void
    onEnd(isReached: boolean): void
}

/** Where the user is in a strip of pages. Only their own scrolling makes another page the current one. */
export class StripPosition {
    private anchor: Anchor | undefined
    private isChosenByUser = false
    /** Where this has scrolled to: the event that follows isn't the user's. */
    private ownScrollTop: number | undefined
    /** The page that a smooth scroll is on its way to. */
    private target: number | undefined

    constructor(
        private readonly view: HTMLElement,
        private readonly listener: StripListener,
    ) {}

    show(page: number): void {
        this.anchor = { page, offset: 0, height: 0 }
        this.isChosenByUser = false
        this.keep()
    }

    /** To be called when pages may have changed their size, before that is drawn. */
    keep(): void {
        const box = this.anchor && this.boxes()[this.anchor.page]
        if (this.anchor && box) {
            const { offset, height } = this.anchor
            const wanted = offset > 0 && height > 0 ? (offset * heightOf(box)) / height : offset
            const distance = this.offsetOf(box) - wanted
            if (Math.abs(distance) >= 0.5) {
                this.view.scrollTo({ top: this.view.scrollTop - distance, behavior: "instant" })
                this.ownScrollTop = this.view.scrollTop
            }
        }
        this.tell()
    }

    /** Takes what is in view now as the place to keep. */
    rest(): void {
        const { bottom } = this.view.getBoundingClientRect()
        const boxes = this.boxes()
        const inView = boxes.filter((box) => !this.isPassed(box) && box.getBoundingClientRect().top < bottom)
        const box = inView.find((each) => !isLoading(each)) ?? inView[0]
        this.anchor = box && { page: boxes.indexOf(box), offset: this.offsetOf(box), height: heightOf(box) }
    }

    handleScroll(): void {
        const isOwn = this.ownScrollTop !== undefined && Math.abs(this.view.scrollTop - this.ownScrollTop) < 1
        this.ownScrollTop = undefined
        if (isOwn) return
        this.isChosenByUser = true
        this.rest()
        this.tell()
    }

    handleScrollEnd(): void {
        this.target = undefined
    }

    turn(step: 1 | -1): void {
        const boxes = this.boxes()
        const next = boxes.findIndex((box) => this.offsetOf(box) < -TOLERANCE)
        const previous = boxes.findLastIndex((box) => this.offsetOf(box) > TOLERANCE)
        const target = this.target === undefined ? (step > 0 ? next : previous) : this.target + step
        const box = boxes[target]
        if (!box) return
        this.target = target
        this.view.scrollBy({ top: -this.offsetOf(box), behavior: "smooth" })
    }

    /** Pages that still load are none that one has read, and the end is not near while they may grow. */
    private tell(): void {
        const boxes = this.boxes()
        const page = boxes.findLastIndex((box) => !isLoading(box) && isPageInView(box))
        if (this.isChosenByUser && page >= 0) this.listener.onPage(page)

        const { scrollTop, clientHeight, scrollHeight } = this.view
        const isNear = scrollTop > END.leastScrolled && scrollTop + clientHeight >= scrollHeight - END.distance
        this.listener.onEnd(isNear && boxes.every((box) => !isLoading(box) || this.isPassed(box)))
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

const isLoading = (box: HTMLElement) => box.dataset.isLoading === "true"
const heightOf = (box: HTMLElement) => box.getBoundingClientRect().height
