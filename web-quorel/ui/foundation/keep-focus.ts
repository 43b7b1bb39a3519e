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
 * Like `keepFocus`, but leaves the focus alone if the user has clicked anywhere since then. Otherwise, the button that
 * the user pressed long ago would receive keys that are meant for the page.
 */
export function keepFocusUntilClick(button: HTMLElement): () => void {
    const restoreFocus = keepFocus(button)
    const click = new AbortController()
    window.addEventListener("pointerdown", () => click.abort(), { capture: true, signal: click.signal })
    return () => {
        if (!click.signal.aborted) restoreFocus()
        click.abort()
    }
}
