import { useEffect } from "react"

/**
 * On a touch device, Back does what Escape does: it takes away what lies topmost, and keeps the page. To be called where
 * a panel is drawn.
 */
export function useBackAsEscape(isOn: boolean): void {
    useEffect(() => {
        if (!isOn || !("CloseWatcher" in window) || !matchMedia("(pointer: coarse)").matches) return
        let watcher: CloseWatcher
        /** Each hears one Back, and Escape may only have closed a menu on the panel. */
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
    }, [isOn])
}
