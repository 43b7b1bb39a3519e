import { pickChanges } from "@/core/api/record-change"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { compareWithFile, newPathOf, type SuperUpdateChange } from "./super-update-change"
import type { SuperUpdateDraft } from "./super-update-form"

/** The changes that were sent to the server, and the input from which they were created. */
export interface SuperUpdateAttempt {
    draft: SuperUpdateDraft
    /** Old and new paths of the selected files. After a failed request, either path can be valid. */
    selectedPaths: ReadonlySet<string>
    /** The planned change of each selected file. */
    preview: SuperUpdateChange[]
    /** The changes that were sent, in the order in which the server applies them. */
    ordered: SuperUpdateChange[]
}

/**
 * Compares an attempt with the current files, and returns what is left to change in each selected file. Leaves out
 * deleted files.
 */
export function findRemainingChanges(
    { preview, ordered }: SuperUpdateAttempt,
    files: LibraryExplorerNode[],
): SuperUpdateChange[] {
    const filesByPlace = new Map(files.map((file) => [toPlace(file.path), file]))
    const renamed = findRenamed(ordered, filesByPlace)
    return preview.flatMap((change) => {
        const file = filesByPlace.get(toPlace(renamed.has(change) ? newPathOf(change) : change.originalPath))
        if (!file) return []
        const metadata = file.localFile?.metadata
        const changedMembers = pickChanges(change.originalMetadata ?? {}, change.newMetadata ?? {})
        return compareWithFile(file, change.newName, metadata && { ...metadata, ...changedMembers })
    })
}

/**
 * Returns the changes whose files have been renamed. If 2 should become 3, and 3 should become 4, a file called 3 can
 * be the original one or the renamed 2.
 */
function findRenamed(ordered: SuperUpdateChange[], files: ReadonlyMap<string, unknown>): Set<SuperUpdateChange> {
    const renamings = ordered
        .filter(({ willChange }) => willChange)
        .map((change) => ({ change, from: toPlace(change.originalPath), to: toPlace(newPathOf(change)) }))

    // In such a chain, the server renames the last file first. So a file can only have been renamed if all later ones
    // have.
    const held = new Set(renamings.map(({ from }) => from))
    const followed = renamings.filter(({ from, to }) => files.has(to) && !held.has(to) && held.delete(from))

    // A file has been renamed if its old name is free, or now belongs to another renamed file.
    const reached = new Set<string>()
    for (const { from, to } of followed.toReversed()) if (!files.has(from) || reached.has(from)) reached.add(to)
    return new Set(followed.filter(({ to }) => reached.has(to)).map(({ change }) => change))
}

/**
 * Normalizes characters such as "ō", which file systems store in different ways. Keeps the letter case, because some
 * renamings change only that.
 */
const toPlace = (path: string | null | undefined) => (path ?? "").normalize()
