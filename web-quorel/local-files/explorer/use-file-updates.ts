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

interface ShownLock {
    isLocked: boolean
    /** Absent until the server has taken the change. */
    takenAt?: number
}

/** By path. */
type ShownLocks = ReadonlyMap<LibraryExplorerNode["path"], ShownLock | undefined>

const NONE: ShownLocks = new Map()

/**
 * Changes files, one request at a time. A lock shows its new state at once, until a tree has come that knows of it, or
 * its row means other files: `view` is then another.
 */
export function useFileUpdates(
    foundFilesOf: SummaryOf,
    treeTime: number,
    view: string,
    openDialog: (dialog: ExplorerDialog) => void,
) {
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

    /** Several lose their matches only after a question. */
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
            const shown = shownLocks.get(node.path)
            return !shown || treeTime > (shown.takenAt ?? Number.POSITIVE_INFINITY) ? isTrulyLocked : shown.isLocked
        },
        [foundFilesOf, treeTime, shownLocks],
    )

    const changeLock = useLatestCallback(
        async (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => {
            if (isUpdating) return
            const show = (lock?: ShownLock) => setShownLocks(new Map(shownLocks).set(node.path, lock))
            const isLocked = action === "lock"
            show({ isLocked })
            const isTaken = await sendUpdate(files, action)
            show(isTaken ? { isLocked, takenAt: Date.now() } : undefined)
        },
    )

    return { isUpdating, updateFiles, isLocked, changeLock }
}
