import { useSetAtom } from "jotai"
import { useRefreshLibraryExplorerFileTree, useSuperUpdateLocalFiles } from "@/core/api/library-explorer"
import { getErrorText } from "@/core/browser/error-text"
import { toast } from "@/core/browser/toast"
import { libraryExplorerSelectedPathsAtom } from "../explorer/explorer-state"
import { newPathOf, type SuperUpdateChange } from "./super-update-change"

export function useApplyChanges(onApplied: () => void) {
    const { mutateAsync, isPending: isApplying, isError: hasFailed, reset } = useSuperUpdateLocalFiles()
    const { mutate: refreshFileTree } = useRefreshLibraryExplorerFileTree()
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)

    async function applyChanges(valid: SuperUpdateChange[], invalidCount: number): Promise<void> {
        if (valid.length === 0) {
            toast.error("No valid changes to apply. Please check your settings.")
            return
        }
        if (invalidCount > 0) {
            toast.warning(`Applying ${valid.length} changes, skipping ${invalidCount} invalid changes`)
        }
        try {
            await mutateAsync({ files: valid.map(toFileUpdate) })
        } catch (error) {
            toast.error(`Failed to rename files: ${getErrorText(error)}`)
            // The server may have renamed some files before it failed.
            refreshFileTree()
            return
        }
        // The same files stay selected: an old name may be another file's by now.
        const newPaths = new Map(valid.map((change) => [change.originalPath, newPathOf(change)]))
        setSelectedPaths((before) => new Set([...before].map((path) => newPaths.get(path) ?? path)))
        toast.success(`Successfully updated ${describe(valid)}`)
        onApplied()
    }

    function forgetFailure(): void {
        if (hasFailed) reset()
    }
    return { applyChanges, isApplying, hasFailed, forgetFailure }
}

const toFileUpdate = ({ originalPath, newName, willChange, newMetadata, metadataWillChange }: SuperUpdateChange) => ({
    path: originalPath,
    ...(willChange && { newName }),
    ...(metadataWillChange && newMetadata && { metadata: newMetadata }),
})

function describe(changes: SuperUpdateChange[]): string {
    const names = changes.filter(({ willChange }) => willChange).length
    const metadata = changes.filter(({ metadataWillChange }) => metadataWillChange).length
    return [names && `${names} filename(s)`, metadata && `${metadata} metadata`].filter(Boolean).join(" and ")
}
