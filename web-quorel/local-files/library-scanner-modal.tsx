import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { dialogSlot } from "@/ui/layout/place"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "./library-scanner-modal-state"
import type { ScanOptionsDialogProps } from "./scan-options-dialog"
import { useScanCommand } from "./use-scan-command"
import { INITIAL_SCAN_OPTIONS, type ScanLocalFilesRequest, useScanLocalFiles } from "./use-scan-local-files"

const ScanOptionsDialog = dialogSlot<ScanOptionsDialogProps>(libraryScannerModalOpenAtom, () =>
    import("./scan-options-dialog").then((module) => module.ScanOptionsDialog),
)

/** Renders the scan dialog, and scans the library when the user starts a scan there or in the command palette. */
export function LibraryScannerModal() {
    const setOpen = useSetAtom(libraryScannerModalOpenAtom)
    const { mutate: sendScan, isPending: isScanning } = useScanLocalFiles()
    useScanningFlag(isScanning)
    useScanCommand(() => scan(INITIAL_SCAN_OPTIONS))

    function scan(options: ScanLocalFilesRequest): void {
        sendScan(options)
        setOpen(false)
    }

    return <ScanOptionsDialog isScanning={isScanning} onScan={scan} />
}

function useScanningFlag(isScanning: boolean): void {
    const setScanning = useSetAtom(libraryScanningAtom)
    useEffect(() => {
        if (!isScanning) return
        setScanning(true)
        return () => setScanning(false)
    }, [isScanning, setScanning])
}
