import { useCallback } from "react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { UpdateLocalFilesRequest } from "@/core/records/local-file"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import type { ExplorerDialog } from "./explorer-context"
import { isFolder, pathsOf } from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

type Action = UpdateLocalFilesRequest["action"]

/** By path. */
type ShownLocks = ReadonlyMap<LibraryExplorerNode["path"], boolean>

const NONE: ShownLocks = new Map()

/**
 * Changes files, one request at a time. A lock shows its new state at once, until the server has told the true one or
 * its row means other files: `view` is then another.
 */
export function useFileUpdates(foundFilesOf: SummaryOf, view: string, openDialog: (dialog: ExplorerDialog) => void) {
    const { mutateAsync, isPending: isUpdating } = useUpdateLocalFiles()
    const [shownLocks, setShownLocks] = useStatePer(view, NONE)

    const sendUpdate = useCallback(
        async (files: LibraryExplorerNode[], action: Action) => {
            try {
                await mutateAsync({ paths: pathsOf(files), action })
                return true
            } catch {
                // The hook has told the user.
                return false
            }
        },
        [mutateAsync],
    )

    /** Several lose their matches and locks only after a question. */
    const updateFiles = useCallback(
        (files: LibraryExplorerNode[], action: Action) => {
            const onConfirm = () => void sendUpdate(files, action)
            const isLoss = action === "unmatch" || action === "ignore"
            if (isLoss && files.length > 1) openDialog({ kind: action, files, onConfirm })
            else onConfirm()
        },
        [sendUpdate, openDialog],
    )

    const isLocked = useCallback(
        (node: LibraryExplorerNode) => {
            const isTrulyLocked = isFolder(node) ? foundFilesOf(node).unlocked === 0 : !!node.localFile?.locked
            return shownLocks.get(node.path) ?? isTrulyLocked
        },
        [foundFilesOf, shownLocks],
    )

    const changeLock = useLatestCallback(
        async (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => {
            if (isUpdating) return
            setShownLocks(new Map(shownLocks).set(node.path, action === "lock"))
            const isDone = await sendUpdate(files, action)
            if (!isDone) setShownLocks(shownLocks)
        },
    )

    return { isUpdating, updateFiles, isLocked, changeLock }
}
