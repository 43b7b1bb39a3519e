/*
 * Calculates the spreads from the chapter's pages, the reading mode and the offset. The caller
 * gets them during the render, and readers of the shared atom once the layout effect has run.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { useLayoutEffect, useMemo } from "react"
import type { PageContainer } from "@/core/records/manga"
import { mangaDoublePageOffsetAtom } from "../reader-settings"
import { mangaReaderPaginationMapAtom } from "../reader-view-state"
import { useMangaReadingMode } from "../reading-mode"
import { arrangeSpreads } from "./spreads"

/** Arranges the chapter's pages into spreads, and shares the spreads with the whole reader. */
export function useMangaReaderPagination(pageContainer: PageContainer) {
    const [mode] = useMangaReadingMode()
    const offset = useAtomValue(mangaDoublePageOffsetAtom)
    const setPaginationMap = useSetAtom(mangaReaderPaginationMapAtom)
    // Keeps the same object until an input changes, so the effect doesn't write to the atom after
    // every render.
    const paginationMap = useMemo(() => arrangeSpreads(pageContainer, { mode, offset }), [pageContainer, mode, offset])

    useLayoutEffect(() => setPaginationMap(paginationMap), [setPaginationMap, paginationMap])
    return paginationMap
}
