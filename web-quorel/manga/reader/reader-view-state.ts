import { atom } from "jotai"

/** The pages that are shown together, by the place of their spread. */
export type MangaPaginationMap = { [spread: number]: number[] }

/** The index of the page that is being read. */
export const mangaReaderCurrentPageAtom = atom(0)
export const mangaReaderPaginationMapAtom = atom<MangaPaginationMap>({})

/** The spread that is being read: the one with the current page. */
export const mangaReaderPaginationIndexAtom = atom((get) =>
    findSpread(get(mangaReaderPaginationMapAtom), get(mangaReaderCurrentPageAtom)),
)

/** The first one when none has the page. */
export function findSpread(map: MangaPaginationMap, page: number): number {
    return Math.max(
        0,
        Object.values(map).findIndex((pages) => pages.includes(page)),
    )
}

/** From 0.5 to 3, for every chapter until the client is reloaded. */
export const mangaReaderZoomAtom = atom(1)

export const mangaReaderBarHiddenAtom = atom(false)

/** These have proved to tell no sizes of their pages, so that none of them can be paired. */
export const sourcesWithoutPageSizesAtom = atom<string[]>([])

/** The reader has come to the chapter's end. */
export const mangaReaderIsLastPageAtom = atom(false)
