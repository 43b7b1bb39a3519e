import { useAtomValue } from "jotai"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { libraryScanningAtom } from "@/local-files/library-scanner-modal-state"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { CornerNotice } from "./corner-notice"
import { ScanProgressCard } from "./scan-progress-card"

/** Shows the progress of a scan that the user started on this page. */
export function ScanProgressBar() {
    const isScanning = useAtomValue(libraryScanningAtom)
    const [progress, setProgress] = useResettingState(isScanning, 0)
    const [step, setStep] = useResettingState(isScanning, "Scanning...")

    const onProgress = useLatestCallback((percent: number | null | undefined) => {
        console.log("Scan progress", percent)
        setProgress(percent ?? 0)
    })
    useWebsocketMessageListener({ type: "scan-progress", onMessage: onProgress })

    const onStatus = useLatestCallback((text: string | null | undefined) => {
        console.log("Scan status", text)
        setStep(text ?? "")
    })
    useWebsocketMessageListener({ type: "scan-status", onMessage: onStatus })

    if (!isScanning) return null
    return (
        <>
            <div data-scan-progress-bar-container className="fixed inset-x-0 top-0 z-progress">
                <ProgressBar size="xs" value={progress} aria-label="Scan progress" className="rounded-none" />
            </div>
            <CornerNotice data-scan-progress-bar-card-container>
                <ScanProgressCard data-scan-progress-bar-card>
                    {progress}% - {step}
                </ScanProgressCard>
            </CornerNotice>
        </>
    )
}
