import { isSpread, mangaPageSize } from "./manga-page"
import { type Picture, storedPicture } from "./pictures"

/** Its pages are pictures as real ones are: a browser takes long to draw those of other manga. */
const STORED_MANGA = 30007
const STORY_PAGES = 10
const STORED_SPREAD = 11

/** A manga for phones. Its pages are strips many screens high. */
const STRIP_MANGA = 30008
const STRIPS = 4
const STRIP = { width: 800, height: 6060 }

/** The same few pages make up every chapter. */
export function storedMangaPage(mediaId: number, chapter: number, page: number): Picture | undefined {
    const turn = Math.floor(chapter) + page
    if (mediaId === STRIP_MANGA) return storedPicture(`manga-strip-${turn % STRIPS}`)
    if (mediaId !== STORED_MANGA) return undefined
    if (isSpread(chapter, page)) return storedPicture(`manga-page-${STORED_SPREAD}`)
    return storedPicture(`manga-page-${page && 1 + (turn % STORY_PAGES)}`)
}

export const sampleMangaPageSize = (mediaId: number, chapter: number, page: number) =>
    mediaId === STRIP_MANGA ? STRIP : mangaPageSize(chapter, page)
