import { useCallback } from "react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { UpdateLocalFilesRequest } from "@/core/records/local-file"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import type { ExplorerDialog } from "./explorer-context"
import { isFolder, pathsOf } from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

type Action = UpdateLocalFilesRequest["action"]

interface ShownLock {
    isLocked: boolean
    /**
     * Time in ms at which the server accepted the change, undefined until then. Trees that were loaded before this time
     * may contain the old state.
     */
    acceptedAt?: number
}

type ShownLocks = ReadonlyMap<LibraryExplorerNode["path"], ShownLock | undefined>

const NONE: ShownLocks = new Map()

/** Returns functions that change files. Rows show a changed lock immediately, before the server has accepted it. */
export function useFileUpdates(
    summarizeMatching: SummaryOf,
    treeTime: number,
    /**
     * Identifies the search and the filter. When it changes, all rows show the server's state again, because a folder's
     * row may then stand for other files.
     */
    view: string,
    openDialog: (dialog: ExplorerDialog) => void,
) {
    const { mutateAsync, isPending: isUpdating } = useUpdateLocalFiles()
    const [shownLocks, setShownLocks] = useResettingState(view, NONE)

    const sendUpdate = useCallback(
        async (files: LibraryExplorerNode[], action: Action) => {
            try {
                await mutateAsync({ paths: pathsOf(files), action })
                return true
            } catch {
                // The mutation hook has already reported the error.
                return false
            }
        },
        [mutateAsync],
    )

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
            const isTrulyLocked = isFolder(node) ? summarizeMatching(node).unlocked === 0 : !!node.localFile?.locked
            const shown = shownLocks.get(node.path)
            return !shown || treeTime > (shown.acceptedAt ?? Number.POSITIVE_INFINITY) ? isTrulyLocked : shown.isLocked
        },
        [summarizeMatching, treeTime, shownLocks],
    )

    const changeLock = useLatestCallback(
        async (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => {
            if (isUpdating) return
            const show = (lock?: ShownLock) => setShownLocks(new Map(shownLocks).set(node.path, lock))
            const isLocked = action === "lock"
            show({ isLocked })
            const isAccepted = await sendUpdate(files, action)
            show(isAccepted ? { isLocked, acceptedAt: Date.now() } : undefined)
        },
    )

    return { isUpdating, updateFiles, isLocked, changeLock }
}
