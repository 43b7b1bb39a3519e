/**
 * What is disabled loses the focus. To be called just after an area was, this gives back a function that returns the
 * focus once the area takes it again: to where the keyboard had it, unless it has gone elsewhere.
 */
export function keepFocus(area: HTMLElement): () => void {
    const focused = area.matches(":focus-visible") ? area : area.querySelector<HTMLElement>(":focus-visible")
    return () =>
        queueMicrotask(() => {
            if (document.activeElement?.contains(area)) focused?.focus({ preventScroll: true })
        })
}
