import { atom, type PrimitiveAtom } from "jotai"

export type GenresAtom = PrimitiveAtom<string[]>

// Without a genre, a section shows them all.

export const discoverTrendingGenresAtom = atom<string[]>([])
export const discoverTopSeasonGenresAtom = atom<string[]>([])
export const discoverPastSeasonGenresAtom = atom<string[]>([])
/** The manga of all countries share it. */
export const discoverMangaGenresAtom = atom<string[]>([])
