import { toComparable } from "@/core/browser/comparable-text"
import type { SuperUpdateChange } from "./super-update-change"
import { newPlaceOf } from "./taken-names"

interface RenamingOrder {
    /** Each new name is free when its turn comes, so a server that renames one file after the other replaces none. */
    ordered: SuperUpdateChange[]
    /** They pass their names around in a circle, in which none can be the first. */
    circling: Set<SuperUpdateChange>
}

/** Keeps the order where names allow it. No two of the changes may end in one place. */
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
            const newPlace = newPlaceOf(next)
            const otherHolders = (holders.get(newPlace) ?? 0) - (newPlace === place ? 1 : 0)
            if (otherHolders > 0) {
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
