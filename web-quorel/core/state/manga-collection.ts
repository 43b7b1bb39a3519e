import { atom } from "jotai"
import type { MangaCollection, MangaCollectionEntry } from "../records/manga"
import { atomPerMedia } from "./atom-per-media"

/** The user's manga, as last loaded. */
export const mangaCollectionAtom = atom<MangaCollection | null>()

const entriesByMediaAtom = atom((get) => {
    const entries = new Map<number, MangaCollectionEntry>()
    for (const list of get(mangaCollectionAtom)?.lists ?? []) {
        for (const entry of list.entries ?? []) {
            if (entry?.mediaId) entries.set(entry.mediaId, entry)
        }
    }
    return entries
})

/** Cards show a manga's progress without a request of their own. */
export const mangaCollectionEntryAtom = atomPerMedia((get, mediaId) => get(entriesByMediaAtom).get(mediaId))
