import { atom } from "jotai"
import type { ListStatus } from "@/core/records/list-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { type CollectionFilters, DEFAULT_COLLECTION_FILTERS } from "../collection/collection-filters"

export const DETAILED_LIBRARY_DEFAULT_FILTERS: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS, sorting: "TITLE" }

interface ChosenFilters {
    filters: CollectionFilters
    /** The sorting of the theme settings at that time. Another one there goes before the sorting chosen here. */
    themeSorting?: string
}

export const detailedLibraryFiltersAtom = atom<ChosenFilters>({ filters: DETAILED_LIBRARY_DEFAULT_FILTERS })

/** "-": each list in a section of its own. "all": everything in one. */
export type DetailedLibraryTab = "-" | "all" | ListStatus

/** The choice of a single list ends with the visit. */
export const detailedLibrarySelectedListAtom = checkedStoredAtom<DetailedLibraryTab>(
    "tov-detailed-library-selected-list",
    "-",
    (stored) => (stored === "all" ? "all" : "-"),
)

export const detailedLibraryTitleQueryAtom = atom("")
