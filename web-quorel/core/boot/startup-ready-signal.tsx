import { useEffect } from "react"
import { isMainWindowPage } from "../navigation/main-window-page"

const LONGEST_WAIT = 500

let isReported = false

function reportReady(): void {
    if (isReported) return
    isReported = true
    window.desktopBridge?.startup.ready()
}

/**
 * Notifies the main process when the first frame has been painted. This takes two animation frames, because the first
 * callback runs before the browser paints. A hidden window may get no animation frames, so there is also a timeout.
 */
export function useStartupReadySignal(): void {
    useEffect(() => {
        if (!isMainWindowPage() || !window.desktopBridge?.startup?.ready) return

        let frame = requestAnimationFrame(() => {
            frame = requestAnimationFrame(reportReady)
        })
        const timer = setTimeout(reportReady, LONGEST_WAIT)
        return () => {
            cancelAnimationFrame(frame)
            clearTimeout(timer)
        }
    }, [])
}

export function StartupReadySignal(): null {
    useStartupReadySignal()
    return null
}
