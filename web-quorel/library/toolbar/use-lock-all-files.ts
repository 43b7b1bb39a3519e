import { useSetAtom } from "jotai"
import { useLocalFileBulkAction } from "@/core/api/file-locks"
import { toast } from "@/core/browser/toast"
import { libraryBulkActionsModalOpenAtom } from "./library-bulk-actions-modal-state"

/** Returns a mutation that locks or unlocks all files of the library. By default, scans skip locked files. */
export function useLockAllFiles() {
    const setModalOpen = useSetAtom(libraryBulkActionsModalOpenAtom)
    return useLocalFileBulkAction((_, { action }) => {
        setModalOpen(false)
        toast.success(action === "lock" ? "Files locked" : "Files unlocked")
    })
}
