/**
 * Call this right after disabling an area, because disabled elements lose the focus. Call the returned function when
 * the area is enabled again: it restores the keyboard focus unless the user has moved it elsewhere.
 */
export function keepFocus(area: HTMLElement): () => void {
    const focused = area.matches(":focus-visible") ? area : area.querySelector<HTMLElement>(":focus-visible")
    return () =>
        queueMicrotask(() => {
            if (document.activeElement?.contains(area)) focused?.focus({ preventScroll: true })
        })
}
