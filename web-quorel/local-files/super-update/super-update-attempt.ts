import { pickChanges } from "@/core/api/record-change"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { compareWithFile, newPathOf, type SuperUpdateChange } from "./super-update-change"
import type { SuperUpdateDraft } from "./super-update-form"

/** What was sent, and what it came from. */
export interface SuperUpdateAttempt {
    draft: SuperUpdateDraft
    /** With the new names, too: until the server has answered, a file may have either. */
    selectedPaths: ReadonlySet<string>
    /** What was to become of each selected file. */
    preview: SuperUpdateChange[]
    /** What was sent of that, each renaming after the one that makes its new name free. */
    ordered: SuperUpdateChange[]
}

/** What the attempt has left to do with the files as they are now. Those that are gone are left out. */
export function findRest({ preview, ordered }: SuperUpdateAttempt, files: LibraryExplorerNode[]): SuperUpdateChange[] {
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
 * Where names are passed on, as in 2 → 3 → 4, a file called 3 is either still the old one or already the next. The last
 * of the row moves first, so a file has its new name only when all after it have theirs, and some name before is free.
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

/** Systems differ in how they store "ō", but the letter case of a new name is its own. */
const toPlace = (path: string | null | undefined) => (path ?? "").normalize()
