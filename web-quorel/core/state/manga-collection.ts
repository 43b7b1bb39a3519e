import { atom } from "jotai"
import type { MangaCollection } from "../records/manga"
import { atomPerMedia } from "./atom-per-media"
import { mapEntriesByMedia } from "./entries-by-media"

/**
 * The user's manga collection as last loaded. Undefined until first loaded, and null if the server has no collection.
 */
export const mangaCollectionAtom = atom<MangaCollection | null | undefined>(undefined)

const entriesByMediaAtom = atom((get) => mapEntriesByMedia(get(mangaCollectionAtom)?.lists))

/** Returns an atom with a manga's collection entry, so that components can show the manga without a request. */
export const mangaCollectionEntryAtom = atomPerMedia((get, mediaId) => get(entriesByMediaAtom).get(mediaId))
