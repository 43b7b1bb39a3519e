/** Milliseconds without a scroll event after which the page rests. */
const REST_TIME = 100

const waitingForRest = new Set<() => void>()
let restTimer: ReturnType<typeof setTimeout> | undefined

/** The root element says it too, so that style sheets can hold back what would cost the scrolling its frames. */
function noteScrolling(): void {
    if (restTimer === undefined) document.documentElement.toggleAttribute("data-page-scrolling", true)
    clearTimeout(restTimer)
    restTimer = setTimeout(noteRest, REST_TIME)
}

function noteRest(): void {
    restTimer = undefined
    document.documentElement.removeAttribute("data-page-scrolling")
    const works = [...waitingForRest]
    waitingForRest.clear()
    for (const work of works) work()
}

// Scrolling does not bubble: capturing also hears what scrolls inside the page.
document.addEventListener("scroll", noteScrolling, { capture: true, passive: true })

export function isPageScrolling(): boolean {
    return restTimer !== undefined
}

/** Does at once, or after the scrolling, what would cost it its frames. The answer calls off what still waits. */
export function whenPageRests(work: () => void): () => void {
    if (isPageScrolling()) waitingForRest.add(work)
    else work()
    return () => waitingForRest.delete(work)
}
