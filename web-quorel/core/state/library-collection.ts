import { atom, useAtomValue } from "jotai"
import type { LibraryCollection } from "../records/library-collection"
import { atomPerMedia } from "./atom-per-media"

/** The library as it was last loaded, for what sends no request of its own. */
export const libraryCollectionAtom = atom<LibraryCollection | undefined>(undefined)

/** The same without the media that are only streamed. */
export const libraryCollectionWithLocalFilesAtom = atom((get): LibraryCollection | undefined => {
    const collection = get(libraryCollectionAtom)
    return (
        collection && {
            ...collection,
            lists: collection.lists?.map((list) => ({
                ...list,
                entries: list.entries?.filter((entry) => entry?.libraryData),
            })),
        }
    )
})

const entriesByMediaIdAtom = atom((get) => {
    const entries = get(libraryCollectionAtom)?.lists?.flatMap((list) => list.entries ?? []) ?? []
    return new Map(entries.flatMap((entry) => (entry ? [[entry.mediaId, entry]] : [])))
})

export const libraryCollectionEntryAtomFamily = atomPerMedia((get, mediaId) => get(entriesByMediaIdAtom).get(mediaId))

export function useLoadedLibraryCollection(): LibraryCollection | undefined {
    return useAtomValue(libraryCollectionAtom)
}
