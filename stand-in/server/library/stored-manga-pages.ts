import { isSpread, mangaPageSize } from "./manga-page"
import { type Picture, storedPicture } from "./pictures"

/**
 * A manga whose pages are bitmaps, like real ones. The pages of most other manga are SVGs, which browsers render
 * slowly.
 */
const STORED_MANGA = 30007
const STORY_PAGES = 10
const STORED_SPREAD = 11

/** A manga for phones, whose pages are strips several screens high. */
const STRIP_MANGA = 30008
const STRIPS = 4
const STRIP = { width: 800, height: 6060 }

/** Returns a stored page, or undefined for other manga. All chapters repeat the same few pages. */
export function storedMangaPage(mediaId: number, chapter: number, page: number): Picture | undefined {
    const turn = Math.floor(chapter) + page
    if (mediaId === STRIP_MANGA) return storedPicture(`manga-strip-${turn % STRIPS}`)
    if (mediaId !== STORED_MANGA) return undefined
    if (isSpread(chapter, page)) return storedPicture(`manga-page-${STORED_SPREAD}`)
    return storedPicture(`manga-page-${page && 1 + (turn % STORY_PAGES)}`)
}

export const sampleMangaPageSize = (mediaId: number, chapter: number, page: number) =>
    mediaId === STRIP_MANGA ? STRIP : mangaPageSize(chapter, page)
