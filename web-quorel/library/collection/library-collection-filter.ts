import { atom } from "jotai"
import { type CollectionFilters, DEFAULT_COLLECTION_FILTERS } from "./collection-filters"

const INITIAL_FILTER: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS, sorting: "TITLE" }

/** The library's filters. `sorting` is ignored, because the theme settings determine the order. */
export const libraryCollectionFilterAtom = atom(INITIAL_FILTER)

/** The genre selector's current selection, which is applied to the library after a short delay. */
export const libraryCollectionFilterInputAtom = atom(INITIAL_FILTER)
