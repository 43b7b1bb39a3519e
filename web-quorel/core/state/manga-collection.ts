import { atom } from "jotai"
import type { MangaCollection } from "../records/manga"
import { atomPerMedia } from "./atom-per-media"
import { mapEntriesByMedia } from "./entries-by-media"

/** The user's manga, as last loaded. Absent until then; null when the server has none. */
export const mangaCollectionAtom = atom<MangaCollection | null | undefined>(undefined)

const entriesByMediaAtom = atom((get) => mapEntriesByMedia(get(mangaCollectionAtom)?.lists))

/** Cards show a manga's progress without a request of their own. */
export const mangaCollectionEntryAtom = atomPerMedia((get, mediaId) => get(entriesByMediaAtom).get(mediaId))
