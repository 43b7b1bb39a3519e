import type { AnilistAnimeCollection, AnilistListEntry } from "@/core/records/anilist-collection"
import type { ListStatus } from "@/core/records/list-entry"

/** One of the user's lists, with the entries that are to be seen. */
export interface AnilistListGroup {
    name: string
    isCustomList: boolean
    status: ListStatus | null | undefined
    entries: AnilistListEntry[]
}

export interface AnilistCollectionLists {
    /** One of each status at most, in the order in which they are shown. */
    statusLists: AnilistListGroup[]
    /** Also those without entries. */
    customLists: AnilistListGroup[]
}

export const SHOWN_STATUSES: ListStatus[] = ["CURRENT", "REPEATING", "PLANNING", "PAUSED", "COMPLETED", "DROPPED"]

export function groupAnilistLists(
    collection: AnilistAnimeCollection | null | undefined,
    filterEntries: (entries: (AnilistListEntry | null)[] | null | undefined) => AnilistListEntry[],
): AnilistCollectionLists {
    const lists = (collection?.MediaListCollection?.lists ?? []).flatMap((list) => list ?? [])
    const toGroup = ({ name, isCustomList, status, entries }: (typeof lists)[number]): AnilistListGroup => ({
        name: name || "N/A",
        isCustomList: !!isCustomList,
        status,
        entries: filterEntries(entries),
    })
    return {
        statusLists: SHOWN_STATUSES.flatMap((status) => lists.find((list) => list.status === status) ?? []).map(
            toGroup,
        ),
        customLists: lists.filter(({ isCustomList }) => isCustomList).map(toGroup),
    }
}
