/**
 * Calls the function when the page is idle, or after `timeout` ms. Safari, which has no `requestIdleCallback`, always
 * waits for the timeout. Returns a function that cancels the call.
 */
export function runWhenIdle(callback: () => void, timeout: number): () => void {
    if (typeof requestIdleCallback === "undefined") {
        const timer = setTimeout(callback, timeout)
        return () => clearTimeout(timer)
    }
    const request = requestIdleCallback(callback, { timeout })
    return () => cancelIdleCallback(request)
}
