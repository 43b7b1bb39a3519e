import type { MangaPageFit, MangaPageStretch } from "../reader-settings"
import type { PageSize } from "./page-size"

/**
 * Size of a page's image at 100% zoom, as CSS lengths. `cqw` and `cqh` are hundredths of the view's width and height.
 * If `height` is undefined, the image keeps its proportions.
 */
export interface PictureBox {
    width: string
    height?: string
}

export type FitPicture = (size: PageSize) => PictureBox

const WIDEST_STRETCHED = "1400px"

interface SpreadLayout {
    pageFit: MangaPageFit
    /** Width of a single page with the page fit "larger", in percent of the view's width. Not used for double pages. */
    overflowWidth: number
    isDoublePage: boolean
    /** Whether another page is next to the page. If not, a landscape page gets the whole view. */
    isPaired?: boolean
    gap: string
}

export function fitIntoSpread({ pageFit, overflowWidth, isDoublePage, isPaired, gap }: SpreadLayout): FitPicture {
    return ({ width, height }) => {
        const isHalf = isDoublePage && (isPaired || width <= height)
        const room = isHalf ? `(50cqw - ${gap} / 2)` : "100cqw"
        switch (pageFit) {
            case "larger":
                if (!isDoublePage) return { width: `${overflowWidth}cqw` }
                return { width: `min(1400px, ${room} - ${isHalf ? 10 : 20}rem)` }
            case "cover":
                return { width: room }
            case "true-size":
                return { width: `${width}px` }
            default:
                return { width: `min(${room}, 100cqh * ${width / height})` }
        }
    }
}

interface StripLayout {
    pageFit: MangaPageFit
    pageStretch: MangaPageStretch
    overflowWidth: number
}

export function fitIntoStrip({ pageFit, pageStretch, overflowWidth }: StripLayout): FitPicture {
    const isStretched = pageStretch === "stretch"
    return ({ width, height }) => {
        switch (pageFit) {
            case "larger":
                return { width: isStretched ? `${overflowWidth}cqw` : `min(${overflowWidth}cqw, ${width}px)` }
            case "cover":
                return { width: "100cqw" }
            case "true-size":
                return { width: `min(100cqw, ${width}px)` }
            default:
                if (isStretched) return { width: `min(100cqw, ${WIDEST_STRETCHED})`, height: WINDOW_HEIGHT }
                return { width: `min(100cqw, ${WINDOW_HEIGHT} * ${width / height})` }
        }
    }
}

const WINDOW_HEIGHT = "(100dvh - 60px)"
