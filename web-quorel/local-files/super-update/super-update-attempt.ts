import { pickChanges } from "@/core/api/record-change"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { compareWithFile, newPathOf, type SuperUpdateChange } from "./super-update-change"
import type { SuperUpdateDraft } from "./super-update-form"

/** The changes that were sent to the server, and the input from which they were created. */
export interface SuperUpdateAttempt {
    draft: SuperUpdateDraft
    /** Contains both the old and the new paths, because a file may have either until the server has responded. */
    selectedPaths: ReadonlySet<string>
    /** The planned change of each selected file. */
    preview: SuperUpdateChange[]
    /** The changes that were sent, in the order in which the server applies them. */
    ordered: SuperUpdateChange[]
}

/** Compares an attempt with the current files, and returns what is left to change. Deleted files are left out. */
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
 * Returns the files that have been renamed. In a chain such as 2 → 3 → 4, a file called 3 may be the old one or the
 * renamed 2. The server renames the last file of a chain first, so a file has been renamed only if all later ones have
 * been, and if an earlier name in the chain is free.
 */
function findRenamed(ordered: SuperUpdateChange[], files: ReadonlyMap<string, unknown>): Set<SuperUpdateChange> {
    const renamings = ordered
        .filter(({ willChange }) => willChange)
        .map((change) => ({ change, from: toPlace(change.originalPath), to: toPlace(newPathOf(change)) }))

    const held = new Set(renamings.map(({ from }) => from))
    const followed = renamings.filter(({ from, to }) => files.has(to) && !held.has(to) && held.delete(from))

    const reached = new Set<string>()
    for (const { from, to } of followed.toReversed()) if (!files.has(from) || reached.has(from)) reached.add(to)
    return new Set(followed.filter(({ to }) => reached.has(to)).map(({ change }) => change))
}

/**
 * Normalizes characters such as "ō", which file systems store in different ways. Keeps the letter case, because a
 * renaming may change nothing else.
 */
const toPlace = (path: string | null | undefined) => (path ?? "").normalize()
