import { atom } from "jotai"
import type { EntryType, ListStatus } from "@/core/records/list-entry"
import { serverStatusAtom } from "@/core/state/server-status"
import {
    type CollectionFilters,
    DEFAULT_LIST_FILTERS,
    differsFromDefault,
} from "@/library/collection/collection-filters"

// The atoms in this file keep their values when the page unmounts, so that the user finds the same lists when
// returning.

export type AnilistListsTab = EntryType | "stats"

const chosenTypeAtom = atom<EntryType>("anime")
const areStatsChosenAtom = atom(false)

/** The media type of the lists. Opening the statistics tab doesn't change it. */
export const anilistListsTypeAtom = atom((get) =>
    get(serverStatusAtom)?.settings?.library?.enableManga ? get(chosenTypeAtom) : "anime",
)

/** The selected tab, or a tab with lists if the selected one is unavailable. */
export const anilistListsMediaTypeAtom = atom(
    (get): AnilistListsTab => {
        const { user } = get(serverStatusAtom) ?? {}
        const hasStats = !!user && !user.isSimulated
        return hasStats && get(areStatsChosenAtom) ? "stats" : get(anilistListsTypeAtom)
    },
    (get, set, tab: AnilistListsTab) => {
        set(areStatsChosenAtom, tab === "stats")
        if (tab === "stats" || tab === get(chosenTypeAtom)) return
        set(chosenTypeAtom, tab)
        // Reset the filters, because some of them don't exist for the other media type.
        set(anilistListsFiltersAtom, DEFAULT_LIST_FILTERS)
    },
)

export const anilistListsFiltersAtom = atom<CollectionFilters>(DEFAULT_LIST_FILTERS)

export const ALL_LISTS = "-"

/** `ALL_LISTS`, a status or the name of a custom list. */
export const anilistListsSelectedListAtom = atom<typeof ALL_LISTS | ListStatus | (string & {})>(ALL_LISTS)

export const anilistListsSearchTextAtom = atom("")

/** Whether the lists are filtered, searched or sorted differently than by default. The selected list doesn't count. */
export const areAnilistListsFilteredAtom = atom(
    (get) =>
        !!get(anilistListsSearchTextAtom) || differsFromDefault(get(anilistListsFiltersAtom), DEFAULT_LIST_FILTERS),
)

export const resetAnilistListsAtom = atom(null, (_, set) => {
    set(anilistListsFiltersAtom, DEFAULT_LIST_FILTERS)
    set(anilistListsSearchTextAtom, "")
})
