/*
 * Turns the raw AniList collection into the groups that the lists page draws, split into status
 * lists and custom lists. Null lists are dropped first, then the caller's filter runs on the
 * entries of each list that is kept.
 */
import type { AnilistAnimeCollection, AnilistListEntry } from "@/core/records/anilist-collection"
import type { ListStatus } from "@/core/records/list-entry"

/** One of the user's lists, with only the entries that match the filters. */
export interface AnilistListGroup {
    name: string
    isCustomList: boolean
    status: ListStatus | null | undefined
    entries: AnilistListEntry[]
}

export interface AnilistCollectionLists {
    /** At most one list for each status, in display order. */
    statusLists: AnilistListGroup[]
    /** Includes lists without entries. */
    customLists: AnilistListGroup[]
}

export const SHOWN_STATUSES: ListStatus[] = ["CURRENT", "REPEATING", "PLANNING", "PAUSED", "COMPLETED", "DROPPED"]

export function groupAnilistLists(
    collection: AnilistAnimeCollection | null | undefined,
    filterEntries: (entries: (AnilistListEntry | null)[] | null | undefined) => AnilistListEntry[],
): AnilistCollectionLists {
    // An empty array adds nothing in flatMap, so this removes null lists.
    const lists = (collection?.MediaListCollection?.lists ?? []).flatMap((list) => list ?? [])
    const toGroup = ({ name, isCustomList, status, entries }: (typeof lists)[number]): AnilistListGroup => ({
        name: name || "N/A",
        isCustomList: !!isCustomList,
        status,
        entries: filterEntries(entries),
    })
    // Looping over SHOWN_STATUSES sets the order: a collection with Completed before Watching
    // still gives CURRENT, then COMPLETED. For a repeated status, find takes the first list.
    return {
        statusLists: SHOWN_STATUSES.flatMap((status) => lists.find((list) => list.status === status) ?? []).map(
            toGroup,
        ),
        customLists: lists.filter(({ isCustomList }) => isCustomList).map(toGroup),
    }
}
