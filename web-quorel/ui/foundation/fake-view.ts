import { vi } from "vitest"

/** Nothing is in view. The answer tells all that watch the view whether what they watch is in it now. */
export function fakeView(): (isIntersecting?: boolean) => void {
    const observers = new Map<Element, IntersectionObserverCallback>()
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            constructor(private readonly callback: IntersectionObserverCallback) {}
            observe(element: Element) {
                observers.set(element, this.callback)
            }
            unobserve(element: Element) {
                observers.delete(element)
            }
            disconnect() {
                for (const [element, callback] of observers) if (callback === this.callback) observers.delete(element)
            }
        },
    )
    return (isIntersecting = true) => {
        for (const [target, callback] of [...observers])
            callback([{ target, isIntersecting }] as never, undefined as never)
    }
}
