interface CollectionList<Entry> {
    entries?: (Entry | null)[] | null
}

/** Maps media IDs to the entries of a collection. If a media item is on several lists, its last entry is used. */
export function mapEntriesByMedia<Entry extends { mediaId?: number | null }>(
    lists: CollectionList<Entry>[] | null | undefined,
): Map<number, Entry> {
    const entries = new Map<number, Entry>()
    for (const entry of lists?.flatMap((list) => list.entries ?? []) ?? []) {
        if (entry?.mediaId) entries.set(entry.mediaId, entry)
    }
    return entries
}
