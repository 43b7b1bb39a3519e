import { atom, type SetStateAction } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"
import { type CollectionFilters, DEFAULT_LIST_FILTERS } from "@/library/collection/collection-filters"

const INITIAL_PARAMS: CollectionFilters = { ...DEFAULT_LIST_FILTERS, sorting: "TITLE", unreadOnly: false }

/** Kept when the page reloads, unlike the library's other filters. */
export const mangaLibraryUnreadOnlyAtom = storedAtom("tov-manga-library-unread-only", false)

const sessionParamsAtom = atom(INITIAL_PARAMS)

/** Filters of the manga library. `sorting` is ignored, because the theme settings determine the sort order. */
export const mangaLibraryParamsAtom = atom(
    (get): CollectionFilters => ({ ...get(sessionParamsAtom), unreadOnly: get(mangaLibraryUnreadOnlyAtom) }),
    (get, set, change: SetStateAction<CollectionFilters>) => {
        const params = typeof change === "function" ? change(get(mangaLibraryParamsAtom)) : change
        set(sessionParamsAtom, params)
        set(mangaLibraryUnreadOnlyAtom, !!params.unreadOnly)
    },
)

/** The genres that the selector shows as selected. The library applies them after a short delay. */
export const mangaLibraryParamsInputAtom = atom(INITIAL_PARAMS)
