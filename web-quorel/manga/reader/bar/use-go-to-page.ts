import { useStore } from "jotai"
import { useCallback } from "react"
import { mangaReaderScrollRequestAtom } from "../pages/scroll-request"
import { mangaReaderCurrentPageAtom } from "../reader-view-state"

/** Returns a function that shows the page with the given index, in any reading mode. */
export function useGoToPage(): (index: number) => void {
    const store = useStore()
    return useCallback(
        (index) => {
            store.set(mangaReaderCurrentPageAtom, index)
            store.set(mangaReaderScrollRequestAtom, (count) => count + 1)
        },
        [store],
    )
}
