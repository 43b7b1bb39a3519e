/**
 * Makes a `ref` for what is fixed to an edge of the window: while it is there, the page has its height, with its margins,
 * as a custom property, and what else is fixed there makes room. Of several, the highest counts. As every element is
 * styled anew for it, a media query may name the windows in which it matters.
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

/** As laid out, whatever an animation makes of it. */
function outerHeight(element: HTMLElement): number {
    const { marginTop, marginBottom } = getComputedStyle(element)
    return element.offsetHeight + (Number.parseFloat(marginTop) || 0) + (Number.parseFloat(marginBottom) || 0)
}
