import { atom } from "jotai"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"

export type DiscoverPageType = EntryType | "schedule"

/** The discover page's tab. */
export const discoverPageTypeAtom = atom<DiscoverPageType>("anime")

export interface HeaderMedia {
    type: EntryType
    media: MangaMedia
}

/** What the header shows. It stays while nothing new has come. */
export const discoverHeaderMediaAtom = atom<HeaderMedia>()

/** One slide is on its way out, for the next. */
export const discoverHeaderFadingAtom = atom(false)

/** The pointer rests on the details, so the header waits. */
export const discoverHeaderHoveredAtom = atom(false)

/** How often a dot was clicked: also one whose slide is shown already counts. */
export const discoverHeaderSlideClicksAtom = atom(0)

export const discoverHeaderAnimeSlideAtom = atom(0)
export const discoverHeaderAnimeSlideCountAtom = atom(0)
export const discoverHeaderMangaSlideAtom = atom(0)
export const discoverHeaderMangaSlideCountAtom = atom(0)
