import { toSearchable } from "@/core/browser/comparable-text"
import type { LibraryCollection, LibraryCollectionEntry } from "@/core/records/library-collection"
import type { ListStatus } from "@/core/records/list-entry"

/** Which anime to show, by list status. "-" shows all three lists. */
export type OfferedStatus = Extract<ListStatus, "CURRENT" | "PAUSED" | "PLANNING"> | "-"

const OFFERED: (ListStatus | null | undefined)[] = ["CURRENT", "PAUSED", "PLANNING"]

/** Returns the anime with the given status. A search covers all lists in `OFFERED`, regardless of `status`. */
export function findAnime(
    collection: LibraryCollection | null,
    status: OfferedStatus,
    search: string,
): LibraryCollectionEntry[] {
    const lists = collection?.lists ?? []
    const isOffered = (type: (typeof OFFERED)[number]) =>
        search || status === "-" ? OFFERED.includes(type) : type === status
    const entries = lists.filter(({ type }) => isOffered(type)).flatMap((list) => list.entries ?? [])
    const wanted = toSearchable(search).trim()
    return entries.filter((entry): entry is LibraryCollectionEntry => {
        const { english, romaji } = entry?.media?.title ?? {}
        return !!entry && (!wanted || [english, romaji].some((title) => toSearchable(title).includes(wanted)))
    })
}
