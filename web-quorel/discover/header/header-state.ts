import { atom } from "jotai"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"

export type DiscoverPageType = EntryType | "schedule"

/** The selected tab of the discover page. */
export const discoverPageTypeAtom = atom<DiscoverPageType>("anime")

export interface HeaderMedia {
    type: EntryType
    media: MangaMedia
}

/** The anime or manga in the header. Kept until another one replaces it. */
export const discoverHeaderMediaAtom = atom<HeaderMedia>()

export const discoverHeaderFadingAtom = atom(false)

/** Whether the pointer is over the details, which pauses the slideshow. */
export const discoverHeaderHoveredAtom = atom(false)

/**
 * Increases with each click on a dot, so that the slideshow can restart its interval even if the slide stays the same.
 */
export const discoverHeaderSlideClicksAtom = atom(0)

export const discoverHeaderAnimeSlideAtom = atom(0)
export const discoverHeaderAnimeSlideCountAtom = atom(0)
export const discoverHeaderMangaSlideAtom = atom(0)
export const discoverHeaderMangaSlideCountAtom = atom(0)
