import { atom, type PrimitiveAtom } from "jotai"

export type GenresAtom = PrimitiveAtom<string[]>

// Empty if a section shows all genres.

export const discoverTrendingGenresAtom = atom<string[]>([])
export const discoverTopSeasonGenresAtom = atom<string[]>([])
export const discoverPastSeasonGenresAtom = atom<string[]>([])
/** Shared by the manga sections of all countries. */
export const discoverMangaGenresAtom = atom<string[]>([])
