/**
 * Returns a `ref` callback for elements that are fixed to an edge of the window. It writes the element's height,
 * including margins, to a custom property of the root element, so that other elements can make room. If several
 * elements are mounted, the largest height is used.
 *
 * Each change of the property restyles the whole page. If the property is only needed at some window sizes, pass a
 * media query for them as `windows`.
 */
export function publishHeight(property: `--${string}-height`, windows = "all") {
    const heights = new Map<HTMLElement, number>()
    let published = 0

    function publish(): void {
        const height = Math.max(0, ...heights.values())
        if (height === published) return
        published = height
        document.documentElement.style.setProperty(property, height > 0 ? `${height}px` : "")
    }

    return (element: HTMLElement | null) => {
        if (!element) return
        const sizes = new ResizeObserver(() => {
            heights.set(element, matchMedia(windows).matches ? outerHeight(element) : 0)
            publish()
        })
        sizes.observe(element)
        return () => {
            sizes.disconnect()
            heights.delete(element)
            publish()
        }
    }
}

/** Returns the height including margins, ignoring transforms. */
function outerHeight(element: HTMLElement): number {
    const { marginTop, marginBottom } = getComputedStyle(element)
    return element.offsetHeight + (Number.parseFloat(marginTop) || 0) + (Number.parseFloat(marginBottom) || 0)
}
