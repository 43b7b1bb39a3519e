import { toComparable } from "@/core/browser/comparable-text"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { newPathOf, type SuperUpdateChange } from "./super-update-change"

/**
 * Returns the changes that would give two files in a folder the same name. A file that can't be renamed keeps its name,
 * which can block further changes.
 */
export function findTakenNames(changes: SuperUpdateChange[], files: LibraryExplorerNode[]): Set<SuperUpdateChange> {
    const renamings = changes.filter(({ willChange }) => willChange)
    if (renamings.length === 0) return new Set()

    const renamedPaths = new Set(renamings.map(({ originalPath }) => originalPath))
    const kept = files.map(({ path }) => path ?? "").filter((path) => !renamedPaths.has(path))
    const keptPlaces = new Set(kept.map(toComparable))
    const claims = new Map<string, SuperUpdateChange[]>()
    for (const change of renamings) {
        const place = getComparableNewPath(change)
        const others = claims.get(place)
        if (others) others.push(change)
        else claims.set(place, [change])
    }

    const refused = new Set<SuperUpdateChange>()
    for (const [place, claimants] of claims) {
        if (claimants.length > 1 || keptPlaces.has(place)) for (const change of claimants) refused.add(change)
    }
    // The loop also visits changes that are added to the set while it runs.
    for (const change of refused) {
        for (const claimant of claims.get(toComparable(change.originalPath)) ?? []) refused.add(claimant)
    }
    return refused
}

/**
 * Returns the new path in comparable form. Many file systems treat names as equal if they differ only in letter case or
 * Unicode normalization.
 */
export const getComparableNewPath = (change: SuperUpdateChange) => toComparable(newPathOf(change))
