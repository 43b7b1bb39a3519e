import { useCallback } from "react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { UpdateLocalFilesRequest } from "@/core/records/local-file"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { collectFilePaths, isFolder } from "./explorer-tree"
import { type FilesSummaries, summaryOf } from "./files-summary"

/** By path. */
type ShownLocks = ReadonlyMap<LibraryExplorerNode["path"], boolean>

const NONE: ShownLocks = new Map()

/** Changes files, one request at a time. A lock shows its new state at once, until the server has told the true one. */
export function useFileUpdates(summaries: FilesSummaries, treeTime: number) {
    const { mutateAsync, isPending: isUpdating } = useUpdateLocalFiles()
    const [shownLocks, setShownLocks] = useStatePer(treeTime, NONE)

    const updateFiles = useCallback(
        async (paths: string[], action: UpdateLocalFilesRequest["action"]) => {
            try {
                await mutateAsync({ paths, action })
                return true
            } catch {
                // The hook has told the user.
                return false
            }
        },
        [mutateAsync],
    )

    const isLocked = useCallback(
        (node: LibraryExplorerNode) => {
            const isTrulyLocked = isFolder(node) ? summaryOf(summaries, node).unlocked === 0 : !!node.localFile?.locked
            return shownLocks.get(node.path) ?? isTrulyLocked
        },
        [summaries, shownLocks],
    )

    const changeLock = useLatestCallback(async (node: LibraryExplorerNode, action: "lock" | "unlock") => {
        if (isUpdating) return
        setShownLocks(new Map(shownLocks).set(node.path, action === "lock"))
        const isDone = await updateFiles(collectFilePaths(node), action)
        if (!isDone) setShownLocks(shownLocks)
    })

    return { isUpdating, updateFiles, isLocked, changeLock }
}
