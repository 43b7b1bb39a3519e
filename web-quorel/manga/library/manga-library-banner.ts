import { atom } from "jotai"
import type { MangaMedia } from "@/core/records/manga"

/** Image URL of the selected banner. The visible banner changes after a short delay. */
export const mangaLibraryBannerImageAtom = atom<string | null>(null)

/** The manga whose banner is visible. */
export const mangaLibraryBannerMediaAtom = atom<MangaMedia | null>(null)
