import { useEffect } from "react"

/**
 * On touch devices, makes the Back button act like Escape: it closes the topmost panel instead of leaving the page.
 * Call this in a component that mounts together with the panel.
 */
export function useBackAsEscape(): void {
    useEffect(() => {
        if (!("CloseWatcher" in window) || !matchMedia("(pointer: coarse)").matches) return
        let watcher: CloseWatcher
        /**
         * A `CloseWatcher` handles the Back button only once. Replace the watcher, because the panel stays open if
         * Escape closed only a menu inside it.
         */
        const watch = () => {
            watcher = new CloseWatcher()
            watcher.onclose = () => {
                watch()
                const press = new KeyboardEvent("keydown", {
                    key: "Escape",
                    code: "Escape",
                    bubbles: true,
                    cancelable: true,
                })
                ;(document.activeElement ?? document.body).dispatchEvent(press)
            }
        }
        watch()
        return () => watcher.destroy()
    }, [])
}
