import { atom, type PrimitiveAtom } from "jotai"

export type GenresAtom = PrimitiveAtom<string[]>

// The selected genres of each section. Empty if the section shows all genres.

export const discoverTrendingGenresAtom = atom<string[]>([])
export const discoverTopSeasonGenresAtom = atom<string[]>([])
export const discoverPastSeasonGenresAtom = atom<string[]>([])
/** Shared by the manga sections of all countries. */
export const discoverMangaGenresAtom = atom<string[]>([])
