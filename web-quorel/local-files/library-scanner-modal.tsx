import { useAtom, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { place } from "@/ui/layout/place"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "./library-scanner-modal-state"
import type { ScanOptionsDialogProps } from "./scan-options-dialog"
import { useScanCommand } from "./use-scan-command"
import { INITIAL_SCAN_OPTIONS, type ScanLocalFilesRequest, useScanLocalFiles } from "./use-scan-local-files"

const ScanOptionsDialog = place<ScanOptionsDialogProps>(() =>
    import("./scan-options-dialog").then((module) => module.ScanOptionsDialog),
)

/** Scans the local library, at the wish of its dialog or of the command palette, which needs no dialog for it. */
export function LibraryScannerModal() {
    const [isOpen, setOpen] = useAtom(libraryScannerModalOpenAtom)
    const hasBeenOpen = useHasBeen(isOpen)
    const { mutate: sendScan, isPending: isScanning } = useScanLocalFiles()
    useScanningFlag(isScanning)
    useScanCommand(() => scan(INITIAL_SCAN_OPTIONS))

    function scan(options: ScanLocalFilesRequest): void {
        sendScan(options)
        setOpen(false)
    }

    return hasBeenOpen && <ScanOptionsDialog isScanning={isScanning} onScan={scan} />
}

function useScanningFlag(isScanning: boolean): void {
    const setScanning = useSetAtom(libraryScanningAtom)
    useEffect(() => {
        if (!isScanning) return
        setScanning(true)
        return () => setScanning(false)
    }, [isScanning, setScanning])
}
