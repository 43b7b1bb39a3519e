import { atom, useAtomValue } from "jotai"
import type { LibraryCollection } from "../records/library-collection"
import { atomPerMedia } from "./atom-per-media"
import { mapEntriesByMedia } from "./entries-by-media"

/**
 * The anime library as last loaded, for components that don't request it themselves. May also contain streamed anime
 * without local files, which the library screen adds.
 */
export const libraryCollectionAtom = atom<LibraryCollection | undefined>(undefined)

/** Like `libraryCollectionAtom`, but without anime that have no local files. */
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

const entriesByMediaAtom = atom((get) => mapEntriesByMedia(get(libraryCollectionAtom)?.lists))

export const libraryCollectionEntryAtomFamily = atomPerMedia((get, mediaId) => get(entriesByMediaAtom).get(mediaId))

export function useLoadedLibraryCollection(): LibraryCollection | undefined {
    return useAtomValue(libraryCollectionAtom)
}
