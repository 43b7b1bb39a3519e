/**
 * Calls the listener when the window is minimized or hidden, for example to the tray. Returns a function that removes
 * the listener.
 */
export function onWindowHidden(listener: () => void): () => void {
    const unsubscribe = (["window:minimized", "window:hidden"] as const).map((channel) =>
        window.desktopBridge?.on(channel, listener),
    )
    return () => {
        for (const stop of unsubscribe) stop?.()
    }
}
