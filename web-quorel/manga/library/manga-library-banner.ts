import { atom } from "jotai"
import type { MangaMedia } from "@/core/records/manga"

/** The picture wanted behind the manga library. */
export const mangaLibraryBannerImageAtom = atom<string | null>(null)

/** The manga to which the shown picture belongs. */
export const mangaLibraryBannerMediaAtom = atom<MangaMedia | null>(null)
