/** On the root element, so that style sheets know it, too. */
const ATTRIBUTE = "data-window-resting"

const watchers = new Set<() => void>()

/** Whether the application's window is in the tray or minimised. */
export const isWindowResting = () => document.documentElement.hasAttribute(ATTRIBUTE)

export function watchWindowRest(watcher: () => void): () => void {
    watchers.add(watcher)
    return () => void watchers.delete(watcher)
}

function setResting(isResting: boolean): void {
    document.documentElement.toggleAttribute(ATTRIBUTE, isResting)
    for (const watcher of watchers) watcher()
}

/** For as long as the page lives. */
export function followWindowRest(): void {
    const bridge = window.desktopBridge
    if (!bridge) return
    bridge.on("window:hidden", () => setResting(true))
    bridge.on("window:minimized", () => setResting(true))
    bridge.on("window:shown", () => setResting(false))
    // The application may have started in the background.
    void bridge.window.isVisible().then((isVisible) => setResting(!isVisible))
}
