import { toComparable } from "@/core/browser/comparable-text"
import type { SuperUpdateChange } from "./super-update-change"
import { getComparableNewPath } from "./taken-names"

interface RenamingOrder {
    /**
     * Sorted so that no file gets a name that another file still has. The server renames files one by one, and could
     * otherwise overwrite some.
     */
    ordered: SuperUpdateChange[]
    /** Files that exchange names in a cycle, so that none of them can be renamed first. */
    circling: Set<SuperUpdateChange>
}

/**
 * Sorts the changes so that no file overwrites another one, and keeps their order otherwise. No two changes may have
 * the same new path.
 */
export function orderRenamings(changes: SuperUpdateChange[]): RenamingOrder {
    const holders = new Map<string, number>()
    for (const { originalPath } of changes) {
        const place = toComparable(originalPath)
        holders.set(place, (holders.get(place) ?? 0) + 1)
    }

    const ordered: SuperUpdateChange[] = []
    const waiting = new Map<string, SuperUpdateChange>()
    for (const change of changes) {
        let next: SuperUpdateChange | undefined = change
        while (next) {
            const place = toComparable(next.originalPath)
            const newPlace = getComparableNewPath(next)
            const otherHolders = (holders.get(newPlace) ?? 0) - (newPlace === place ? 1 : 0)
            if (next.willChange && otherHolders > 0) {
                waiting.set(newPlace, next)
                break
            }
            ordered.push(next)
            holders.set(place, (holders.get(place) ?? 0) - 1)
            next = waiting.get(place)
            waiting.delete(place)
        }
    }
    return { ordered, circling: new Set(waiting.values()) }
}
