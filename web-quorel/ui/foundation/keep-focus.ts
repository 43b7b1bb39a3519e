/**
 * Restores the keyboard focus in an area that was disabled for a while. Call this right after disabling the area,
 * before the disabled element loses the focus, and call the returned function when the area is enabled again. If the
 * user has moved the focus elsewhere, it stays there.
 */
export function keepFocus(area: HTMLElement): () => void {
    const focused = area.matches(":focus-visible") ? area : area.querySelector<HTMLElement>(":focus-visible")
    return () =>
        queueMicrotask(() => {
            if (document.activeElement?.contains(area)) focused?.focus({ preventScroll: true })
        })
}

/**
 * Like `keepFocus`, but leaves the focus alone if the user has clicked or focused anything since then. Otherwise, the
 * button that the user pressed long ago would receive keys that are meant for something else.
 */
export function keepFocusUntilNextAction(button: HTMLElement): () => void {
    const restoreFocus = keepFocus(button)
    const action = new AbortController()
    for (const type of ["pointerdown", "focusin"]) {
        window.addEventListener(type, () => action.abort(), { capture: true, signal: action.signal })
    }
    return () => {
        if (!action.signal.aborted) restoreFocus()
        action.abort()
    }
}
