/** Milliseconds without a scroll event after which the page rests. */
export const SCROLL_REST_TIME = 100

let lastScrolledAt = Number.NEGATIVE_INFINITY

let restTimer: ReturnType<typeof setTimeout>

/** The root element says it too, so that style sheets can hold back what would cost the scrolling its frames. */
function noteScrolling(): void {
    lastScrolledAt = performance.now()
    const { documentElement: root } = document
    root.toggleAttribute("data-page-scrolling", true)
    clearTimeout(restTimer)
    restTimer = setTimeout(() => root.removeAttribute("data-page-scrolling"), SCROLL_REST_TIME)
}

// Scrolling does not bubble: capturing also hears what scrolls inside the page.
document.addEventListener("scroll", noteScrolling, { capture: true, passive: true })

export function isPageScrolling(): boolean {
    return performance.now() - lastScrolledAt < SCROLL_REST_TIME
}
