import { useSetAtom } from "jotai"
import { FolderSearch, FolderSync } from "lucide-react"
import { useEffect, useState } from "react"
import { invalidate, withoutWaiting } from "@/core/api/success-steps"
import { toast } from "@/core/browser/toast"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useServerStatus } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { Button, CloseButton } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Card, CardDescription, CardFooter, CardHeader, CardTitle } from "@/ui/layout/card"
import { refetchInOrder } from "../listeners/refetch-in-order"
import { CornerNotice } from "./corner-notice"
import { ScanProgressCard } from "./scan-progress-card"

const DONE = 100
const DONE_SHOWN_FOR = 2000

const refetchLibrary = refetchInOrder(
    withoutWaiting(invalidate("ANIME_COLLECTION", "GetLibraryCollection")),
    withoutWaiting(invalidate("ANIME_ENTRIES", "GetMissingEpisodes")),
    withoutWaiting(invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems")),
)

/** Tells of the scans that the server runs by itself, and of changes that wait for one. */
export function LibraryWatcherNotice() {
    const [hasChanged, setHasChanged] = useState(false)
    const autoScanProgress = useAutoScanProgress()
    useLibraryChanges(setHasChanged)

    if (autoScanProgress > 0) {
        return (
            <CornerNotice>
                <ScanProgressCard>{autoScanProgress}% Refreshing your library...</ScanProgressCard>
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

/** In percent; 0 while the server runs no scan of its own. */
function useAutoScanProgress(): number {
    const [isRunning, setIsRunning] = useState(false)
    const [progress, setProgress] = useState(0)

    const onProgress = useLatestCallback((percent: number | null | undefined) => setProgress(percent ?? 0))
    const onStart = useLatestCallback(() => setIsRunning(true))
    const onEnd = useLatestCallback(() => {
        setIsRunning(false)
        setProgress(0)
        toast.success("Library scanned")
        void refetchLibrary()
    })
    useWebsocketMessageListener({ type: "scan-progress", onMessage: onProgress })
    useWebsocketMessageListener({ type: "auto-scan-started", onMessage: onStart })
    useWebsocketMessageListener({ type: "auto-scan-completed", onMessage: onEnd })

    useEffect(() => {
        if (progress !== DONE) return
        const timeout = setTimeout(() => setProgress(0), DONE_SHOWN_FOR)
        return () => clearTimeout(timeout)
    }, [progress])

    return isRunning ? progress : 0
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
