/**
 * Whether at least `threshold` percent of the element's height are below the viewport's top edge, and at least
 * `threshold` percent are above its bottom edge.
 */
export function isPageInView(element: Element, threshold = 30): boolean {
    const { top, bottom, height } = element.getBoundingClientRect()
    const belowTop = top < 0 ? 100 + (100 * top) / height : 100
    const aboveBottom = 100 - (100 * (bottom - window.innerHeight)) / height
    return Math.floor(belowTop) >= threshold && Math.floor(aboveBottom) >= threshold
}
