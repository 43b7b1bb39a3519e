import { vi } from "vitest"

/** Nothing is in view until the answer is called; then everything is that is watched by then. */
export function fakeView(): () => void {
    const observers = new Map<Element, IntersectionObserverCallback>()
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            constructor(private readonly callback: IntersectionObserverCallback) {}
            observe(element: Element) {
                observers.set(element, this.callback)
            }
            unobserve() {}
            disconnect() {}
        },
    )
    return () => {
        for (const [target, callback] of observers) {
            callback([{ target, isIntersecting: true }] as never, undefined as never)
        }
    }
}
