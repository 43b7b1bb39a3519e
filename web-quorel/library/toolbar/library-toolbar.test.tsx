import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { playlistsModalOpenAtom } from "@/playback/playlists/use-playlist-editor-manager"
import { LibraryBulkActionsModal } from "../places"
import { libraryBulkActionsModalOpenAtom } from "./library-bulk-actions-modal-state"
import { LibraryToolbar, type LibraryToolbarProps } from "./library-toolbar"

const server = createFakeServer()
const FILLED: LibraryToolbarProps = {
    unmatchedLocalFiles: [],
    unknownGroups: [],
    hasFailed: false,
    hasEntries: true,
    isStreamingOnly: false,
    isCovenaLibrary: false,
}
const EMPTY = { ...FILLED, hasEntries: false, isStreamingOnly: true }
const UNRESOLVED = { unmatchedLocalFiles: [{}, {}, {}], unknownGroups: [{}] }

beforeEach(() => {
    server.replies = { "POST /extensions/all": { extensions: [{ type: "anime-torrent-provider" }] } }
    appStore.set(libraryBulkActionsModalOpenAtom, false)
    appStore.set(tovCommandOpenAtom, false)
    appStore.set(tovCommandInputAtom, "")
})

async function showToolbar(library: LibraryToolbarProps, libraryPath = "/anime", torrentProvider = "") {
    appStore.set(serverStatusAtom, { settings: { library: { libraryPath, torrentProvider } } })
    await renderOnTestPage(
        <>
            <LibraryToolbar {...library} />
            <LibraryBulkActionsModal />
        </>,
    )
    await waitFor(() => expect(server.events.length).toBeGreaterThan(0))
}

const FILES = ["Local Anime Library", "Library Explorer"]

test.each<[string, LibraryToolbarProps, string, string[]]>([
    ["a filled library", FILLED, "/anime", [...FILES, "Playlists", "Refresh", "Home Settings", "Library tools"]],
    ["an empty library", EMPTY, "/anime", ["Scan", "Home Settings", "Library tools"]],
    [
        "a library that failed to load",
        { ...EMPTY, hasFailed: true },
        "/anime",
        ["Refresh", "Home Settings", "Library tools"],
    ],
    ["an empty library without a folder", EMPTY, "", ["Home Settings"]],
    ["a streamed library", { ...FILLED, isStreamingOnly: true }, "/anime", ["Playlists", "Refresh", "Home Settings"]],
    [
        "a friend's library",
        { ...FILLED, ...UNRESOLVED, isCovenaLibrary: true },
        "/anime",
        ["Playlists", "Home Settings"],
    ],
    [
        "a library with unresolved files, but without a folder",
        { ...FILLED, ...UNRESOLVED },
        "",
        ["Local Anime Library", "Playlists", "Resolve unmatched (3)", "Resolve hidden media (1)", "Home Settings"],
    ],
])("shows only the buttons that apply to %s", async (_, library, libraryPath, tools) => {
    await showToolbar(library, libraryPath)
    const names = screen.getAllByRole("button").map((button) => button.getAttribute("aria-label") ?? button.textContent)
    expect(names).toEqual(tools)
})

test.each([
    { extensions: [{ type: "anime-torrent-provider" }], provider: "", isMissing: false },
    { extensions: [{ type: "manga-provider" }], provider: "", isMissing: true },
    { extensions: [], provider: "none", isMissing: false },
])("with $extensions and the provider '$provider', reports missing extensions: $isMissing", async (given) => {
    server.replies = { "POST /extensions/all": { extensions: given.extensions } }
    await showToolbar(FILLED, "/anime", given.provider)
    await act(async () => {})
    const link = screen.queryByRole("link", { name: "Add missing extensions" })
    const marketplace = "/extensions?tab=marketplace&type=anime-torrent-provider"
    expect(link?.getAttribute("href")).toBe(given.isMissing ? marketplace : undefined)
})

test("the buttons for the explorer, playlists and scans each open only their own dialog", async () => {
    await showToolbar(FILLED)
    const targets = {
        "Library Explorer": libraryExplorerOpenAtom,
        Playlists: playlistsModalOpenAtom,
        Refresh: libraryScannerModalOpenAtom,
    }
    for (const [name, openAtom] of Object.entries(targets)) {
        fireEvent.click(screen.getByRole("button", { name }))
        const open = Object.entries(targets).filter(([, target]) => appStore.get(target))
        expect(open.map(([opened]) => opened)).toEqual([name])
        act(() => appStore.set(openAtom, false))
    }
})

test("the tools menu searches the library, opens its folder and leads to the scan summaries", async () => {
    await showToolbar(FILLED)
    const openMenu = () => userEvent.click(screen.getByRole("button", { name: "Library tools" }))
    await openMenu()
    await userEvent.click(await screen.findByRole("menuitem", { name: "Open directory" }))
    await waitFor(() => expect(server.events).toContain('POST /open-in-explorer {"path":"/anime"}'))

    await openMenu()
    const summaries = await screen.findByRole("menuitem", { name: "Scan summaries" })
    expect(summaries.getAttribute("href")).toBe("/scan-summaries")
    await userEvent.click(screen.getByRole("menuitem", { name: "Search in library" }))
    expect([appStore.get(tovCommandOpenAtom), appStore.get(tovCommandInputAtom)]).toEqual([true, "/library "])
})

test("the dialog and the command palette lock and unlock all files, and empty folders are removed after a confirmation", async () => {
    await showToolbar(FILLED)
    const click = async (name: string) => {
        act(() => appStore.set(libraryBulkActionsModalOpenAtom, true))
        await userEvent.click(await screen.findByRole("button", { name }))
    }
    const commands = appStore.get(tovCommandInjectablesAtom).get("anime-library-bulk-actions")
    const isOffered = (pathname: string) =>
        commands?.shouldShow?.({ ctx: { router: { pathname } } as TovCommandContextValue })
    expect([isOffered("/"), isOffered("/settings")]).toEqual([true, false])
    const select = (name: string) =>
        act(async () =>
            commands?.items.find(({ value }) => value === name)?.onSelect({ ctx: {} as TovCommandContextValue }),
        )
    server.events = []
    for (const choose of [click, select]) {
        await choose("Lock all files")
        await waitFor(() => expect(server.events.at(-1)).toBe("success: Files locked"))
        await choose("Unlock all files")
        await waitFor(() => expect(server.events.at(-1)).toBe("success: Files unlocked"))
    }
    const requests = () => server.events.filter((event) => !event.startsWith("success"))
    const lockAndUnlock = ["lock", "unlock"].map((action) => `POST /library/local-files {"action":"${action}"}`)
    expect(requests()).toEqual([...lockAndUnlock, ...lockAndUnlock])

    await click("Remove empty directories")
    await userEvent.click(await screen.findByRole("button", { name: "Confirm" }))
    await waitFor(() => expect(requests().at(-1)).toMatch(/^DELETE \/library\/empty-directories/))
})

test("keeps the bulk action dialog open if locking the files fails, and closes it after a success", async () => {
    await showToolbar(FILLED)
    act(() => appStore.set(libraryBulkActionsModalOpenAtom, true))
    const lock = await screen.findByRole("button", { name: "Lock all files" })
    server.refused.add("POST /library/local-files")
    fireEvent.click(lock)
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(appStore.get(libraryBulkActionsModalOpenAtom)).toBe(true)

    server.refused.clear()
    await waitFor(() => expect(lock.hasAttribute("disabled")).toBe(false))
    fireEvent.click(lock)
    await waitFor(() => expect(server.events).toContain("success: Files locked"))
    expect(appStore.get(libraryBulkActionsModalOpenAtom)).toBe(false)
})
