/** Milliseconds without a scroll event after which the page rests. */
export const SCROLL_REST_TIME = 100

let lastScrolledAt = Number.NEGATIVE_INFINITY

// Scrolling does not bubble: capturing also hears what scrolls inside the page.
document.addEventListener("scroll", () => (lastScrolledAt = performance.now()), { capture: true, passive: true })

export function isPageScrolling(): boolean {
    return performance.now() - lastScrolledAt < SCROLL_REST_TIME
}
