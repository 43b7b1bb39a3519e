/*
 * Checks which download folder is suggested for an anime, and how a folder relates to the
 * configured libraries in both directions: from a destination to its library, and from a chosen
 * library to a new destination. The hook reads the libraries from the shared store, so they are
 * set before it is rendered.
 */
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { getDefaultTorrentDestination } from "./torrent-destination"
import { useDestinationLibraryPath } from "./use-destination-library-path"

const server = createFakeServer()

// The store outlives a single test, so the status is cleared to keep the libraries of one case out
// of the next.
afterEach(() => appStore.set(serverStatusAtom, undefined))

// The last file with a path decides, and backslashes become slashes. Without one, the library path
// is joined with the cleaned title, in which "Re:Zero" becomes "Re Zero". An empty library path
// gives no suggestion.
test.each([
    [["D:\\Anime\\Old\\1.mkv", "D:\\Anime\\Show\\Show - 01.mkv"], "/media", "D:/Anime/Show"],
    [["D:\\Film.mkv"], "/media", "D:/"],
    [[], "/media/anime/", "/media/anime/Re Zero"],
    [[""], "/media/anime", "/media/anime/Re Zero"],
    [[], "", ""],
])("with the files %j and the library %j, suggests the folder %j", (paths, libraryPath, destination) => {
    const entry = { localFiles: paths.map((path) => ({ path })), media: { title: { romaji: "Re:Zero" } } }
    expect(getDefaultTorrentDestination(entry, libraryPath)).toBe(destination)
})

function readLibraries(destination: string, setDestination = vi.fn(), animeFolderName?: string) {
    // The list holds an empty path and repeats the main library. The expected result has neither,
    // and puts the main library first.
    appStore.set(serverStatusAtom, {
        settings: {
            library: { libraryPath: "/media/anime", libraryPaths: ["", "/media/anime2", "/media/anime"] },
        },
    })
    return server.render(() => useDestinationLibraryPath({ destination, setDestination, animeFolderName })).current
}

// "/media/anime2/Show" starts with the text of both library paths, and the longer one must be
// selected.
test.each([
    ["/media/anime2/Show", "/media/anime2"],
    ["/media/anime-old/x", "/media/anime"],
    ["/downloads", "__custom__"],
])("for the destination %s, selects the library %s", (destination, selectedLibrary) => {
    expect(readLibraries(destination)).toMatchObject({
        selectedLibrary,
        allLibraryPaths: ["/media/anime", "/media/anime2"],
        showLibrarySelector: true,
    })
})

test.each([
    ["/media/anime2", "Show", ["/media/anime2/Show"]],
    ["/media/anime2", undefined, ["/media/anime2"]],
    ["__custom__", "Show", []],
])("selecting the library %s with the folder name %s sets the destinations %j", (library, folder, destinations) => {
    const setDestination = vi.fn()
    readLibraries("/downloads", setDestination, folder).handleLibraryPathSelect(library)
    // Flattening the calls gives one list of destinations, which is empty if the setter was not
    // called, as for "__custom__".
    expect(setDestination.mock.calls.flat()).toEqual(destinations)
})
