interface CollectionList<Entry> {
    entries?: (Entry | null)[] | null
}

/** The entries of a collection by the id of their media. A media in two lists has the entry of the later one. */
export function mapEntriesByMedia<Entry extends { mediaId?: number | null }>(
    lists: CollectionList<Entry>[] | null | undefined,
): Map<number, Entry> {
    const entries = new Map<number, Entry>()
    for (const entry of lists?.flatMap((list) => list.entries ?? []) ?? []) {
        if (entry?.mediaId) entries.set(entry.mediaId, entry)
    }
    return entries
}
