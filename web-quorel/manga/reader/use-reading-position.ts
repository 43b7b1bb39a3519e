import { useStore } from "jotai"
import { useEffect, useLayoutEffect, useState } from "react"
import type { MangaReaderChapter } from "./current-chapter"
import { mangaReaderCurrentPageAtom, mangaReaderIsLastPageAtom } from "./reader-view-state"
import { type MangaResumeLocations, mangaResumeLocationsAtom, pruneMangaResumeLocations } from "./resume-locations"

/**
 * When a chapter opens, sets the current page to the page where the user stopped, or else to the first one. Afterwards,
 * saves the current page whenever it changes. Returns false until the current page has been set.
 */
export function useReadingPosition(chapter: MangaReaderChapter, pageCount: number): boolean {
    const store = useStore()
    const chapterKey = getChapterKey(chapter)
    const [placedKey, setPlacedKey] = useState<string>()
    const isPlaced = placedKey === chapterKey

    // biome-ignore lint/correctness/useExhaustiveDependencies: `chapterKey` identifies the chapter
    useLayoutEffect(() => {
        if (pageCount === 0 || isPlaced) return
        const { pageIndex = 0 } = findLocation(store.get(mangaResumeLocationsAtom), chapter) ?? {}
        store.set(mangaReaderIsLastPageAtom, false)
        store.set(mangaReaderCurrentPageAtom, Math.min(pageIndex, pageCount - 1))
        setPlacedKey(chapterKey)
    }, [store, chapterKey, pageCount, isPlaced])

    // Subscribe to the store, to avoid re-rendering the reader on every page turn.
    // biome-ignore lint/correctness/useExhaustiveDependencies: `chapterKey` identifies the chapter
    useEffect(() => {
        if (!isPlaced) return
        function savePage(): void {
            const pageIndex = store.get(mangaReaderCurrentPageAtom)
            const locations = store.get(mangaResumeLocationsAtom)
            if (pageIndex >= pageCount || findLocation(locations, chapter)?.pageIndex === pageIndex) return
            const { chapterId, provider, mediaId } = chapter
            const location = { chapterId, provider, pageIndex, updatedAt: Date.now() }
            store.set(mangaResumeLocationsAtom, pruneMangaResumeLocations({ ...locations, [mediaId]: location }))
        }
        savePage()
        return store.sub(mangaReaderCurrentPageAtom, savePage)
    }, [store, chapterKey, isPlaced, pageCount])

    return isPlaced
}

function getChapterKey({ mediaId, provider, chapterId }: MangaReaderChapter): string {
    return [mediaId, provider, chapterId].join(":")
}

function findLocation(locations: MangaResumeLocations, { mediaId, provider, chapterId }: MangaReaderChapter) {
    const location = locations[mediaId]
    return location?.chapterId === chapterId && location.provider === provider ? location : undefined
}
