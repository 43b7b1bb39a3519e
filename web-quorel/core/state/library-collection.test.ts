/*
 * Checks the atoms derived from libraryCollectionAtom, first while it is undefined and then with
 * anime 21 on two lists, where only the second entry has libraryData.
 */
import { createStore } from "jotai"
import { expect, test } from "vitest"
import {
    libraryCollectionAtom,
    libraryCollectionEntryAtomFamily,
    libraryCollectionWithLocalFilesAtom,
} from "./library-collection"

test("uses the last entry of an anime on several lists, and can exclude anime without local files", () => {
    const store = createStore()
    expect(store.get(libraryCollectionWithLocalFilesAtom)).toBeUndefined()
    expect(store.get(libraryCollectionEntryAtomFamily(21))).toBeUndefined()

    const streamed = { mediaId: 21, listData: { progress: 1 } }
    const owned = { mediaId: 21, libraryData: { mainFileCount: 12 } }
    const stats = { totalFiles: 12 }
    store.set(libraryCollectionAtom, {
        lists: [
            { type: "CURRENT", entries: [streamed, null] },
            { type: "COMPLETED", entries: [owned] },
        ],
        stats,
    })
    // The later list overwrites the earlier one in the map. toBe also proves that the entry is
    // passed on by reference, not copied.
    expect(store.get(libraryCollectionEntryAtomFamily(21))).toBe(owned)
    // Filtering drops the null entry too, and keeps the emptied list and the stats.
    expect(store.get(libraryCollectionWithLocalFilesAtom)).toEqual({
        lists: [
            { type: "CURRENT", entries: [] },
            { type: "COMPLETED", entries: [owned] },
        ],
        stats,
    })
})
