import { useSetAtom } from "jotai"
import { useLocalFileBulkAction } from "@/core/api/file-locks"
import { toast } from "@/core/browser/toast"
import { libraryBulkActionsModalOpenAtom } from "./library-bulk-actions-modal-state"

/** Locks or unlocks every file of the library. A scan leaves locked files as they are. */
export function useLockAllFiles() {
    const setModalOpen = useSetAtom(libraryBulkActionsModalOpenAtom)
    return useLocalFileBulkAction((_, { action }) => {
        setModalOpen(false)
        toast.success(action === "lock" ? "Files locked" : "Files unlocked")
    })
}
