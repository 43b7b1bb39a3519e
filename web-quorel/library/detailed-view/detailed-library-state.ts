import { atom } from "jotai"
import type { ListStatus } from "@/core/records/list-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { type CollectionFilters, DEFAULT_COLLECTION_FILTERS } from "../collection/collection-filters"

export const DETAILED_LIBRARY_DEFAULT_FILTERS: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS, sorting: "TITLE" }

interface ChosenFilters {
    filters: CollectionFilters
    /**
     * Sorting in the theme settings when the user chose these filters. Once the theme's sorting differs from it,
     * `filters.sorting` is ignored.
     */
    themeSorting?: string
}

export const detailedLibraryFiltersAtom = atom<ChosenFilters>({ filters: DETAILED_LIBRARY_DEFAULT_FILTERS })

/** "-": every list in its own section. "all": all anime in one list. */
export type DetailedLibraryTab = "-" | "all" | ListStatus

/** Only "all" stays selected when the user leaves the view and returns. Any other selection is reset to "-". */
export const detailedLibrarySelectedListAtom = checkedStoredAtom<DetailedLibraryTab>(
    "tov-detailed-library-selected-list",
    "-",
    (stored) => (stored === "all" ? "all" : "-"),
)

export const detailedLibraryTitleQueryAtom = atom("")
