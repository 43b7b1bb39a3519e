import { toComparable } from "@/core/browser/comparable-text"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { newPathOf, type SuperUpdateChange } from "./super-update-change"

/**
 * The renamings that would give a file a name which another of its folder will have: one file would replace the other.
 * A file that isn't renamed after all keeps its name, which may refuse the next one.
 */
export function findTakenNames(changes: SuperUpdateChange[], files: LibraryExplorerNode[]): Set<SuperUpdateChange> {
    const renamings = changes.filter(({ willChange }) => willChange)
    if (renamings.length === 0) return new Set()

    const renamedPaths = new Set(renamings.map(({ originalPath }) => originalPath))
    const kept = files.map(({ path }) => path ?? "").filter((path) => !renamedPaths.has(path))
    const keptPlaces = new Set(kept.map(toComparable))
    const claims = new Map<string, SuperUpdateChange[]>()
    for (const change of renamings) {
        const place = newPlaceOf(change)
        const others = claims.get(place)
        if (others) others.push(change)
        else claims.set(place, [change])
    }

    const refused = new Set<SuperUpdateChange>()
    for (const [place, claimants] of claims) {
        if (claimants.length > 1 || keptPlaces.has(place)) for (const change of claimants) refused.add(change)
    }
    // The set grows while it is gone through.
    for (const change of refused) {
        for (const claimant of claims.get(toComparable(change.originalPath)) ?? []) refused.add(claimant)
    }
    return refused
}

/** Many file systems take names for the same that differ only in letter case or in how "ō" is stored. */
export const newPlaceOf = (change: SuperUpdateChange) => toComparable(newPathOf(change))
