import { atom } from "jotai"
import type { EntryType, ListStatus } from "@/core/records/list-entry"
import { serverStatusAtom } from "@/core/state/server-status"
import {
    type CollectionFilters,
    DEFAULT_LIST_FILTERS,
    differsFromDefault,
} from "@/library/collection/collection-filters"

// All of it lasts as long as the window: the user comes back to the lists as they were left.

export type AnilistListsTab = EntryType | "stats"

const chosenTypeAtom = atom<EntryType>("anime")
const areStatsChosenAtom = atom(false)

/** Whose lists the page has, also while the statistics stand in their place. */
export const anilistListsTypeAtom = atom((get) =>
    get(serverStatusAtom)?.settings?.library?.enableManga ? get(chosenTypeAtom) : "anime",
)

/** A tab that is no longer offered gives way to the lists. */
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
        // The other type has not all of the filters.
        set(anilistListsFiltersAtom, DEFAULT_LIST_FILTERS)
    },
)

export const anilistListsFiltersAtom = atom<CollectionFilters>(DEFAULT_LIST_FILTERS)

export const ALL_LISTS = "-"

/** `ALL_LISTS`, a status or the name of a custom list. */
export const anilistListsSelectedListAtom = atom<typeof ALL_LISTS | ListStatus | (string & {})>(ALL_LISTS)

export const anilistListsSearchTextAtom = atom("")

/** Whether anything but the choice of a list decides what is seen. */
export const areAnilistListsNarrowedAtom = atom(
    (get) =>
        !!get(anilistListsSearchTextAtom) || differsFromDefault(get(anilistListsFiltersAtom), DEFAULT_LIST_FILTERS),
)

export const resetAnilistListsAtom = atom(null, (_, set) => {
    set(anilistListsFiltersAtom, DEFAULT_LIST_FILTERS)
    set(anilistListsSearchTextAtom, "")
})
