import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { useConnectionLoss } from "@/core/socket/use-connection-loss"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useServerStatus } from "@/core/state/server-status"
import { libraryScanningAtom } from "@/local-files/library-scanner-modal-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { place } from "@/ui/layout/place"
import { REFETCHES_ON_EVENTS } from "../listeners/refetches-on-events"
import { CornerNotice } from "./corner-notice"
import { ScanProgressCard } from "./scan-progress-card"

const LibraryChangeNotice = place<{ onClose: () => void }>(() =>
    import("./library-change-notice").then((module) => module.LibraryChangeNotice),
)

const DONE = 100
const DONE_SHOWN_FOR = 2000
/**
 * Time in ms without progress after which a scan is no longer shown. No event reports that a scan has failed, and scans
 * of slow disks can be silent for minutes.
 */
const LONGEST_STANDSTILL = 180_000

/** Shows the progress of scans that this page didn't start, and library changes that haven't been scanned yet. */
export function LibraryWatcherNotice() {
    const [hasChanged, setHasChanged] = useState(false)
    const progress = useProgressOfOtherScans()
    useLibraryChanges(setHasChanged)

    if (progress > 0) {
        return (
            <CornerNotice>
                <ScanProgressCard>{progress}% Refreshing your library...</ScanProgressCard>
            </CornerNotice>
        )
    }
    return hasChanged && <LibraryChangeNotice onClose={() => setHasChanged(false)} />
}

/**
 * Sets `hasChanged` when library files are added or removed, unless the server scans them automatically. Resets it when
 * a scan runs.
 */
function useLibraryChanges(setHasChanged: (hasChanged: boolean) => void): void {
    const scansByItself = useServerStatus()?.settings?.library?.autoScan
    const onChange = useLatestCallback((change: unknown) => {
        console.log("Library watcher", change)
        if (!scansByItself) setHasChanged(!!change)
    })
    const onScanProgress = useLatestCallback(() => setHasChanged(false))
    useWebsocketMessageListener({ type: "library-watcher-file-added", onMessage: onChange })
    useWebsocketMessageListener({ type: "library-watcher-file-removed", onMessage: onChange })
    useWebsocketMessageListener({ type: "scan-progress", onMessage: onScanProgress })
}

/** Returns the progress in percent of a scan that this page didn't start, or 0 if there is none. */
function useProgressOfOtherScans(): number {
    const isOwnScan = useAtomValue(libraryScanningAtom)
    const [progress, setProgress] = useResettingState<{ percent: number } | undefined>(isOwnScan, undefined)

    const onProgress = useLatestCallback((percent: number | null | undefined) => {
        if (!isOwnScan) setProgress({ percent: percent ?? 0 })
    })
    const onAutoScanEnd = useLatestCallback(() => {
        setProgress(undefined)
        toast.success("Library scanned")
    })
    const onSilentEnd = useLatestCallback(() => {
        setProgress(undefined)
        void REFETCHES_ON_EVENTS["auto-scan-completed"]()
    })
    useWebsocketMessageListener({ type: "scan-progress", onMessage: onProgress })
    useWebsocketMessageListener({ type: "auto-scan-completed", onMessage: onAutoScanEnd })
    useConnectionLoss(useLatestCallback(() => setProgress(undefined)))

    useEffect(() => {
        if (!progress) return
        const timeout = setTimeout(onSilentEnd, progress.percent === DONE ? DONE_SHOWN_FOR : LONGEST_STANDSTILL)
        return () => clearTimeout(timeout)
    }, [progress, onSilentEnd])

    return progress?.percent ?? 0
}
