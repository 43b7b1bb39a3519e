/** Time in ms without a scroll event after which scrolling counts as finished. */
const REST_TIME = 100

const waitingForRest = new Set<() => void>()
let restTimer: ReturnType<typeof setTimeout> | undefined

/**
 * Records that the page is scrolling. The root element gets an attribute, so that CSS can stop animations that would
 * make the scrolling less smooth.
 */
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

// Scroll events of elements don't bubble. Capture them to include elements that scroll inside the page.
document.addEventListener("scroll", noteScrolling, { capture: true, passive: true })

export function isPageScrolling(): boolean {
    return restTimer !== undefined
}

/**
 * Runs a callback immediately or, while the page is scrolling, once it has stopped. Returns a function that cancels a
 * waiting callback.
 */
export function runAfterScrolling(work: () => void): () => void {
    if (isPageScrolling()) waitingForRest.add(work)
    else work()
    return () => waitingForRest.delete(work)
}
