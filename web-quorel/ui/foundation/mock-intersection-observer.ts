import { vi } from "vitest"

/**
 * Replaces `IntersectionObserver` with a fake that reports nothing by itself. The returned function reports to all
 * observers that their elements have entered (default) or left the viewport.
 */
export function mockIntersectionObserver(): (isIntersecting?: boolean) => void {
    const observers: { callback: IntersectionObserverCallback; watched: Set<Element> }[] = []
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            private readonly watched = new Set<Element>()
            constructor(callback: IntersectionObserverCallback) {
                observers.push({ callback, watched: this.watched })
            }
            observe(element: Element) {
                this.watched.add(element)
            }
            unobserve(element: Element) {
                this.watched.delete(element)
            }
            disconnect() {
                this.watched.clear()
            }
        },
    )
    return (isIntersecting = true) => {
        for (const { callback, watched } of [...observers])
            for (const target of [...watched]) callback([{ target, isIntersecting }] as never, undefined as never)
    }
}
