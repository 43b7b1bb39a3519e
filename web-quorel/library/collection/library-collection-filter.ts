import { atom } from "jotai"
import { type CollectionFilters, DEFAULT_COLLECTION_FILTERS } from "./collection-filters"

const INITIAL_FILTER: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS, sorting: "TITLE" }

/** To what the library is narrowed. Its order comes from the theme settings. */
export const libraryCollectionFilterAtom = atom(INITIAL_FILTER)

/** What the genre selector shows as chosen; the library follows shortly after. */
export const libraryCollectionFilterInputAtom = atom(INITIAL_FILTER)
