import { atom } from "jotai"
import type { ListStatus } from "@/core/records/list-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { type CollectionFilters, DEFAULT_COLLECTION_FILTERS } from "../collection/collection-filters"

export const DETAILED_LIBRARY_DEFAULT_FILTERS: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS, sorting: "TITLE" }

/** Until the user chooses a sorting, there is none here, and that of the theme settings holds. */
export const detailedLibraryFiltersAtom = atom<CollectionFilters>({
    ...DETAILED_LIBRARY_DEFAULT_FILTERS,
    sorting: undefined,
})

/** "-": each list in a section of its own. "all": everything in one. */
export type DetailedLibraryTab = "-" | "all" | ListStatus

/** The choice of a single list ends with the visit. */
export const detailedLibrarySelectedListAtom = checkedStoredAtom<DetailedLibraryTab>(
    "tov-detailed-library-selected-list",
    "-",
    (stored) => (stored === "all" ? "all" : "-"),
)

export const detailedLibraryTitleQueryAtom = atom("")
