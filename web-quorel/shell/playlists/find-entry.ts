import type { LibraryCollection, LibraryCollectionEntry } from "@/core/records/library-collection"

export function findEntry(
    collection: LibraryCollection | undefined,
    mediaId: number | null,
): LibraryCollectionEntry | undefined {
    if (mediaId === null) return undefined
    const entries = collection?.lists?.flatMap((list) => list.entries ?? [])
    return entries?.find((entry) => entry?.mediaId === mediaId) ?? undefined
}
