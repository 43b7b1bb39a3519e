import { atom, useAtom, useAtomValue } from "jotai"
import { useCallback, useMemo } from "react"
import type { PageContainer } from "@/core/records/manga"
import { currentMangaChapterAtom, type MangaReaderChapter } from "../current-chapter"

interface LoadedPages {
    chapter: MangaReaderChapter | undefined
    pages: number[]
}

const NONE: number[] = []
const loadedPagesAtom = atom<LoadedPages>({ chapter: undefined, pages: NONE })

/** Indexes of the open chapter's pages whose images have loaded. Setting the atom to an index adds the index. */
export const chapterLoadedPagesAtom = atom(
    (get) => {
        const { chapter, pages } = get(loadedPagesAtom)
        return chapter === get(currentMangaChapterAtom) ? pages : NONE
    },
    (get, set, page: number) => {
        const pages = get(chapterLoadedPagesAtom)
        if (pages.includes(page)) return
        set(loadedPagesAtom, { chapter: get(currentMangaChapterAtom), pages: [...pages, page] })
    },
)

/** Returns whether a page has loaded. Re-renders only when the result changes. */
export function useIsPageLoaded(page: number): boolean {
    return useAtomValue(useMemo(() => atom((get) => get(chapterLoadedPagesAtom).includes(page)), [page]))
}

export function useChapterPageLoadTracker(pageContainer: PageContainer | null | undefined) {
    const [loadedPages, addPage] = useAtom(chapterLoadedPagesAtom)
    return {
        allPagesLoaded: loadedPages.length > 0 && loadedPages.length === pageContainer?.pages?.length,
        loadedPages,
        handlePageLoad: useCallback((page: number) => addPage(page), [addPage]),
    }
}
