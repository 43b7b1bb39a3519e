/*
 * Merges, selects and summarises the library's lists by status. Streamed anime are added to the
 * raw lists first, and the result is then reduced to the shown types in a fixed order. Raw lists
 * can contain null entries.
 */
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryCollectionEntry, LibraryCollectionList, StreamCollection } from "@/core/records/library-collection"
import type { ListStatus } from "@/core/records/list-entry"

/** One of the library's lists, with its entries filtered and sorted. */
export interface LibraryStatusList extends LibraryCollectionList {
    entries: LibraryCollectionEntry[]
}

/**
 * Also the order of the lists. Other types, such as "REPEATING", are dropped unless the caller
 * passes its own `shownTypes`.
 */
const SHOWN_TYPES: ListStatus[] = ["CURRENT", "PAUSED", "PLANNING", "COMPLETED", "DROPPED"]

/** Adds streamed anime to the "CURRENT" list, unless it already contains them. */
export function addStreamedAnime(
    lists: LibraryCollectionList[] | null | undefined,
    streamedAnime: AnimeMedia[] | null | undefined,
    streamedListData: StreamCollection["listData"],
): LibraryCollectionList[] {
    // An empty array isn't treated like a missing one: it still leads to a "CURRENT" list, even if
    // there was none.
    if (!streamedAnime) return lists ?? []
    const current = lists?.find(({ type }) => type === "CURRENT")?.entries ?? []
    const present = new Set(current.map((entry) => entry?.mediaId))
    // A repeated ID counts once, with its last record.
    const streamedById = new Map(streamedAnime.map((media) => [media.id, media]))
    // If the list contains 1 and 4, and 1 and 3 are streamed, only 3 is added. The existing entry
    // for 1 is kept as it is.
    const streamed = [...streamedById.values()]
        .filter(({ id }) => !present.has(id))
        .map((media) => ({ media, mediaId: media.id, listData: streamedListData?.[media.id ?? 0] }))
    return [
        { type: "CURRENT", status: "CURRENT", entries: [...current, ...streamed] },
        ...(lists ?? []).filter(({ type }) => type !== "CURRENT"),
    ]
}

interface StatusList<Entry> {
    type?: ListStatus | null
    status?: ListStatus | null
    entries?: (Entry | null)[] | null
}

/** Returns the lists whose type is in `shownTypes`, in that order, each with its filtered entries. */
export function selectStatusLists<Entry>(
    lists: StatusList<Entry>[],
    filterEntries: (entries: StatusList<Entry>["entries"]) => Entry[],
    shownTypes: ListStatus[] = SHOWN_TYPES,
) {
    // A type without a list is skipped, but a list whose entries are all filtered out stays, with
    // no entries.
    return shownTypes
        .flatMap((shownType) => lists.find(({ type }) => type === shownType) ?? [])
        .map(({ type, status, entries }) => ({ type, status, entries: filterEntries(entries) }))
}

/** If `showStatuses` isn't set, all statuses are shown. */
export function isStatusShown(
    showStatuses: ListStatus[] | null | undefined,
    status: ListStatus | null | undefined,
): boolean {
    // An empty array differs from an unset one: it shows no status.
    return !showStatuses || (!!status && showStatuses.includes(status))
}

/**
 * Returns each genre once, without empty names, in alphabetical order.
 */
export function collectGenres(lists: StatusList<{ media?: AnimeMedia | null }>[]): string[] {
    const genres = new Set(lists.flatMap(({ entries }) => entries ?? []).flatMap((entry) => entry?.media?.genres ?? []))
    return [...genres].filter(Boolean).sort((a, b) => a.localeCompare(b))
}
