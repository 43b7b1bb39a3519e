/** Tells when the user minimises the window or closes it into the tray. Answers how to stop. */
export function onWindowLeft(listener: () => void): () => void {
    const unsubscribe = (["window:minimized", "window:hidden"] as const).map((channel) =>
        window.desktopBridge?.on(channel, listener),
    )
    return () => {
        for (const stop of unsubscribe) stop?.()
    }
}
