import type { CarouselApi } from "@/ui/media/carousel-engine"
import { findControl } from "@/ui/overlays/keep-focus-in-list"

/** A slide that a step takes out of view hands the focus to the first one that is wholly in view after it. */
export function keepFocusInView(api: CarouselApi): void {
    const focused = api.slideNodes().find((slide) => slide.contains(document.activeElement))
    const inView = slidesInViewAfterStep(api)
    if (!focused || inView.includes(focused)) return
    inView.map(findControl).find(Boolean)?.focus({ preventScroll: true })
}

/** The engine measures in whole pixels. */
const TOLERANCE = 2

/** The strip has yet to move there, and the next key may come sooner. */
function slidesInViewAfterStep(api: CarouselApi): HTMLElement[] {
    const { axis, containerRect, slideRects, target } = api.internalEngine()
    return api.slideNodes().filter((_, index) => {
        const slide = slideRects[index]
        if (!slide) return false
        const start = slide[axis.startEdge] - containerRect[axis.startEdge] + target.get()
        const end = start + axis.measureSize(slide)
        return start >= -TOLERANCE && end <= axis.measureSize(containerRect) + TOLERANCE
    })
}
