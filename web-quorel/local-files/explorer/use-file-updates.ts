import { useCallback } from "react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { UpdateLocalFilesRequest } from "@/core/records/local-file"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { collectFilePaths, isFolder } from "./explorer-tree"
import { type FilesSummaries, summaryOf } from "./files-summary"

const NONE: ReadonlySet<LibraryExplorerNode> = new Set()

/** Changes files, one request at a time. A lock shows its new state at once, until the server has told the true one. */
export function useFileUpdates(summaries: FilesSummaries, treeTime: number) {
    const { mutateAsync, isPending: isUpdating } = useUpdateLocalFiles()
    const [flipped, setFlipped] = useStatePer<ReadonlySet<LibraryExplorerNode>>(treeTime, NONE)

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
            return isTrulyLocked !== flipped.has(node)
        },
        [summaries, flipped],
    )

    const toggleLock = useLatestCallback(async (node: LibraryExplorerNode) => {
        if (isUpdating) return
        const nextFlipped = new Set(flipped)
        if (!nextFlipped.delete(node)) nextFlipped.add(node)
        setFlipped(nextFlipped)
        const isDone = await updateFiles(collectFilePaths(node), isLocked(node) ? "unlock" : "lock")
        if (!isDone) setFlipped(flipped)
    })

    return { isUpdating, updateFiles, isLocked, toggleLock }
}
