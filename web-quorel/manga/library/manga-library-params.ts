import { atom, type SetStateAction } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"
import { type CollectionFilters, DEFAULT_LIST_FILTERS } from "@/library/collection/collection-filters"

const INITIAL_PARAMS: CollectionFilters = { ...DEFAULT_LIST_FILTERS, sorting: "TITLE", unreadOnly: false }

/** The one part of the filter that outlives the page. */
export const mangaLibraryUnreadOnlyAtom = storedAtom("tov-manga-library-unread-only", false)

const sessionParamsAtom = atom(INITIAL_PARAMS)

/** To what the manga library is narrowed. Its order comes from the theme settings. */
export const mangaLibraryParamsAtom = atom(
    (get): CollectionFilters => ({ ...get(sessionParamsAtom), unreadOnly: get(mangaLibraryUnreadOnlyAtom) }),
    (get, set, change: SetStateAction<CollectionFilters>) => {
        const params = typeof change === "function" ? change(get(mangaLibraryParamsAtom)) : change
        set(sessionParamsAtom, params)
        set(mangaLibraryUnreadOnlyAtom, !!params.unreadOnly)
    },
)

/** What the genre selector shows as chosen; the library follows shortly after. */
export const mangaLibraryParamsInputAtom = atom(INITIAL_PARAMS)
