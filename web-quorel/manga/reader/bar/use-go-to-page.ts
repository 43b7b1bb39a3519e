import { useStore } from "jotai"
import { useCallback } from "react"
import { mangaReaderScrollRequestAtom } from "../pages/scroll-request"
import { mangaReadingModeAtom } from "../reader-settings"
import {
    mangaReaderCurrentPageAtom,
    mangaReaderPaginationIndexAtom,
    mangaReaderPaginationMapAtom,
} from "../reader-view-state"

/** Gives the function that shows the page with this index, in every reading mode. */
export function useGoToPage(): (index: number) => void {
    const store = useStore()
    return useCallback(
        (index) => {
            store.set(mangaReaderCurrentPageAtom, index)
            if (store.get(mangaReadingModeAtom) === "long-strip") {
                store.set(mangaReaderScrollRequestAtom, (count) => count + 1)
                return
            }
            const spreads = Object.entries(store.get(mangaReaderPaginationMapAtom))
            const spread = spreads.find(([, pages]) => pages.includes(index))
            if (spread) store.set(mangaReaderPaginationIndexAtom, Number(spread[0]))
        },
        [store],
    )
}
