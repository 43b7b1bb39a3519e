import { useAtomValue, useSetAtom } from "jotai"
import { FolderSearch, FolderSync } from "lucide-react"
import { useEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useServerStatus } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "@/local-files/library-scanner-modal-state"
import { Button, CloseButton } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Card, CardDescription, CardFooter, CardHeader, CardTitle } from "@/ui/layout/card"
import { REFETCHES_ON_EVENTS } from "../listeners/refetches-on-events"
import { CornerNotice } from "./corner-notice"
import { ScanProgressCard } from "./scan-progress-card"

const DONE = 100
const DONE_SHOWN_FOR = 2000
/** No event tells that a scan has failed. */
const LONGEST_STANDSTILL = 60_000

/** Tells of the scans that this page didn't start, and of changes that wait for one. */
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

/** Any scan, whoever started it, takes account of the changes before it. */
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

/** In percent; 0 while no such scan runs. */
function useProgressOfOtherScans(): number {
    const isOwnScan = useAtomValue(libraryScanningAtom)
    const [progress, setProgress] = useStatePer<{ percent: number } | undefined>(isOwnScan, undefined)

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

    useEffect(() => {
        if (!progress) return
        const timeout = setTimeout(onSilentEnd, progress.percent === DONE ? DONE_SHOWN_FOR : LONGEST_STANDSTILL)
        return () => clearTimeout(timeout)
    }, [progress, onSilentEnd])

    return progress?.percent ?? 0
}

function LibraryChangeNotice({ onClose }: { onClose: () => void }) {
    const setScannerOpen = useSetAtom(libraryScannerModalOpenAtom)
    return (
        <CornerNotice role="status">
            <Card className="surface-float relative flex min-h-[150px] flex-col justify-between">
                <CardHeader className="pr-12">
                    <CardTitle className="flex items-center gap-2">
                        <FolderSync className="size-5 text-brand" />
                        Library watcher
                    </CardTitle>
                    <CardDescription>A change has been detected in your library, refresh your entries.</CardDescription>
                </CardHeader>
                <CardFooter>
                    <Button
                        intent="primary-outline"
                        size="sm"
                        rounded
                        leftIcon={<FolderSearch />}
                        onClick={() => setScannerOpen(true)}
                    >
                        Scan your library
                    </Button>
                </CardFooter>
                <CloseButton className="absolute top-3 right-3" onClick={onClose} />
            </Card>
        </CornerNotice>
    )
}
