/*
 * Sends the planned changes to the server and keeps the selection in step with the renamed files.
 * The attempt is recorded before the request and cleared on success, so after a failure the
 * preview can go on from it. `onApplied` runs last, and only if the request succeeded.
 */
import { useSetAtom } from "jotai"
import { useState } from "react"
import { useSuperUpdateLocalFiles } from "@/core/api/localfiles"
import { pickChanges } from "@/core/api/record-change"
import { toast } from "@/core/browser/toast"
import { libraryExplorerSelectedPathsAtom } from "../explorer/explorer-state"
import type { SuperUpdateAttempt } from "./super-update-attempt"
import { newPathOf, type SuperUpdateChange } from "./super-update-change"
import type { SuperUpdatePlan } from "./super-update-editor"

export function useApplyChanges(onApplied: () => void) {
    const { mutateAsync, isPending: isApplying } = useSuperUpdateLocalFiles()
    const [attempt, setAttempt] = useState<SuperUpdateAttempt>()
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)

    async function applyChanges({ draft, selectedPaths, preview, changes, ordered }: SuperUpdatePlan): Promise<void> {
        if (ordered.length === 0) {
            toast.error("No valid changes to apply. Please check your settings.")
            return
        }
        const invalidCount = changes.length - ordered.length
        if (invalidCount > 0) {
            toast.warning(`Applying ${ordered.length} changes, skipping ${invalidCount} invalid changes`)
        }
        // If the request fails halfway, some files have their new path and others the old one.
        // Selecting both keeps all of them in the preview.
        const eitherPaths = new Set([...selectedPaths, ...ordered.map(newPathOf)])
        setSelectedPaths(eitherPaths)
        setAttempt({ draft, selectedPaths: eitherPaths, preview, ordered })
        try {
            await mutateAsync({ files: ordered.map(toFileUpdate) })
        } catch {
            // The mutation hook has already reported the error, and the preview shows what is left to do.
            return
        }
        // Keep the same files selected under their new names, because another file may have the old name now.
        const newPaths = new Map(ordered.map((change) => [change.originalPath, newPathOf(change)]))
        // Starts from the current selection, as it may have changed during the request. Each path
        // is looked up once, so with 7 → 4 and 4 → 5 the first file ends at 4 and not at 5.
        setSelectedPaths((before) => new Set([...before].map((path) => newPaths.get(path) ?? path)))
        setAttempt(undefined)
        toast.success(`Successfully updated ${describe(ordered)}`)
        onApplied()
    }
    return { applyChanges, isApplying, attempt }
}

/**
 * Spreading `false` adds nothing, so a part that doesn't change is absent from the request.
 */
const toFileUpdate = (change: SuperUpdateChange) => ({
    path: change.originalPath,
    ...(change.willChange && { newName: change.newName }),
    ...(change.metadataWillChange && {
        metadata: pickChanges(change.originalMetadata ?? {}, change.newMetadata ?? {}),
    }),
})

/**
 * A zero count is falsy and drops out. A file with both kinds of change counts in both: "2
 * filename(s) and 1 metadata" can concern two files.
 */
function describe(changes: SuperUpdateChange[]): string {
    const names = changes.filter(({ willChange }) => willChange).length
    const metadata = changes.filter(({ metadataWillChange }) => metadataWillChange).length
    return [names && `${names} filename(s)`, metadata && `${metadata} metadata`].filter(Boolean).join(" and ")
}
