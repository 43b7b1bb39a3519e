import { atom } from "jotai"

/** Indexes of the pages that are shown together, by the index of their spread. */
export type MangaPaginationMap = { [spread: number]: number[] }

/** Index of the current page. */
export const mangaReaderCurrentPageAtom = atom(0)
export const mangaReaderPaginationMapAtom = atom<MangaPaginationMap>({})

/** Index of the spread that contains the current page. */
export const mangaReaderPaginationIndexAtom = atom((get) =>
    findSpread(get(mangaReaderPaginationMapAtom), get(mangaReaderCurrentPageAtom)),
)

/** Returns the index of the spread that contains the page, or 0 if no spread does. */
export function findSpread(map: MangaPaginationMap, page: number): number {
    return Math.max(
        0,
        Object.values(map).findIndex((pages) => pages.includes(page)),
    )
}

/** Zoom factor from 0.5 to 3. Applies to all manga, and isn't stored. */
export const mangaReaderZoomAtom = atom(1)

export const mangaReaderBarHiddenAtom = atom(false)

/** Providers that returned no page sizes. Their pages can't be paired. */
export const sourcesWithoutPageSizesAtom = atom<string[]>([])

/** Whether the user has reached the end of the chapter. */
export const mangaReaderIsLastPageAtom = atom(false)
