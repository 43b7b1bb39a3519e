/**
 * Set on the root element while the window is minimized or hidden. CSS uses this attribute to stop endless animations.
 */
const ATTRIBUTE = "data-window-resting"

const watchers = new Set<() => void>()

/** Whether the application's window is minimized or hidden, for example to the tray. */
export const isWindowHidden = () => document.documentElement.hasAttribute(ATTRIBUTE)

export function watchWindowVisibility(watcher: () => void): () => void {
    watchers.add(watcher)
    return () => void watchers.delete(watcher)
}

function setResting(isResting: boolean): void {
    document.documentElement.toggleAttribute(ATTRIBUTE, isResting)
    for (const watcher of watchers) watcher()
}

/** Keeps `isWindowHidden` up to date until the page is closed. */
export function trackWindowVisibility(): void {
    const bridge = window.desktopBridge
    if (!bridge) return
    bridge.on("window:hidden", () => setResting(true))
    bridge.on("window:minimized", () => setResting(true))
    bridge.on("window:shown", () => setResting(false))
    // The window may be hidden from the start, because the application can start in the background.
    void bridge.window.isVisible().then((isVisible) => setResting(!isVisible))
}
