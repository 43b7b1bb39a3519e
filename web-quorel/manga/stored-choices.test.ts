/*
 * Checks that manga settings saved in `localStorage` come back after a restart. A restart is
 * imitated by resetting the module registry, writing the stored value, and only then importing the
 * module that defines the atom, which is read through a new store. The storage keys are spelled
 * out here, so renaming one in the code, which would lose users' saved choices, makes a test fail.
 */
import { type Atom, createStore } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"

// Without the reset, a later import would return the module cached by an earlier test, along with
// any value it had already read.
beforeEach(() => {
    vi.resetModules()
    // Vitest runs a function returned from `beforeEach` as cleanup after the test.
    return () => localStorage.clear()
})

const location = { chapterId: "c2", provider: "dex", pageIndex: 4, updatedAt: Date.now() }

// The third item is a function, so that the import happens inside the test and not while this
// table is built.
test.each<[string, unknown, () => Promise<Atom<unknown>>]>([
    [
        "tov-manga-chapter",
        { chapterId: "c2", chapterNumber: "2", provider: "dex", mediaId: 7 },
        async () => (await import("./reader/current-chapter")).currentMangaChapterAtom,
    ],
    [
        "tov-manga-resume-locations",
        { 7: location },
        async () => (await import("./reader/resume-locations")).mangaResumeLocationsAtom,
    ],
    ["tov-manga-reading-mode", "paged", async () => (await import("./reader/reader-settings")).mangaReadingModeAtom],
    ["tov-manga-page-fit", "cover", async () => (await import("./reader/reader-settings")).mangaPageFitAtom],
    [
        "tov-manga-entry-reader-settings",
        { 7: { "tov-manga-reading-mode": "paged" } },
        async () => (await import("./reader/reader-settings")).mangaEntryReaderSettingsAtom,
    ],
    [
        "tov-manga-entry-provider",
        { 7: "dex" },
        async () => (await import("./preferences/manga-preferences")).mangaEntryProviderAtom,
    ],
    [
        "tov-manga-entry-filters",
        { "7$dex": { scanlators: ["Crane"], language: "en" } },
        async () => (await import("./preferences/manga-preferences")).mangaEntryFiltersAtom,
    ],
])("restores %s after a restart", async (key, value, load) => {
    localStorage.setItem(key, JSON.stringify(value))
    expect(createStore().get(await load())).toEqual(value)
})

// Separate from the table because the stored value is only one field of a larger object.
test("still shows only manga with unread chapters after a restart", async () => {
    localStorage.setItem("tov-manga-library-unread-only", "true")
    const { mangaLibraryParamsAtom } = await import("./library/manga-library-params")
    expect(createStore().get(mangaLibraryParamsAtom).unreadOnly).toBe(true)
})
