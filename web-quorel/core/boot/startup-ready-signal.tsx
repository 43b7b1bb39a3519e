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
 * Tells the main process that the first frame is up. The second animation frame after the first commit follows its
 * painting; a hidden window may get no frames, so a timer reports as well.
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
