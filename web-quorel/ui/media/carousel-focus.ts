import type { CarouselApi } from "@/ui/media/carousel-engine"
import { findControl } from "@/ui/overlays/keep-focus-in-list"

/** If a step moves the focused slide out of view, even partly, moves the focus to the first fully visible slide. */
export function keepFocusInView(api: CarouselApi): void {
    const focused = api.slideNodes().find((slide) => slide.contains(document.activeElement))
    const inView = slidesInViewAfterStep(api)
    if (!focused || inView.includes(focused)) return
    inView.map(findControl).find(Boolean)?.focus({ preventScroll: true })
}

/** In pixels. Needed because the engine rounds its measurements. */
const TOLERANCE = 2

/**
 * Returns the slides that will be fully visible after the current step. Uses the target position, because the carousel
 * is still moving.
 */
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
