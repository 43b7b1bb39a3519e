/** Which tab is open is forgotten with the page, so the address names it. */
export function reloadUiSettings(): void {
    window.history.replaceState(window.history.state, "", "?tab=ui")
    window.location.reload()
}
