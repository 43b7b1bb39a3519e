import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { libraryExplorerOpenAtom, libraryExplorerRevealPathAtom } from "../library-explorer-state"
import { unmatchedFileManagerOpenAtom } from "../matching/manager-state"
import { ExplorerMatchScope } from "./explorer-match-drawers"
import {
    libraryExplorerSelectedNodeAtom,
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
} from "./explorer-state"
import { LibraryExplorer } from "./library-explorer"
import { LibraryExplorerDrawer } from "./library-explorer-drawer"
import { file, folder, SAMPLE_TREE } from "./sample-tree"

const server = createFakeServer()
const TREE = "GET /library/explorer/file-tree"
const UPDATE = "PATCH /library/local-files"

beforeEach(() => {
    server.replies[TREE] = { root: SAMPLE_TREE }
    server.replies["GET /extensions/list/custom-source"] = []
    appStore.set(anilistAnimeMediaListAtom, [{ id: 1, title: { userPreferred: "Kites" } }])
    appStore.set(libraryExplorerSelectedNodeAtom, null)
    appStore.set(libraryExplorerSelectionModeAtom, false)
    appStore.set(libraryExplorerOpenAtom, false)
})

async function renderExplorer(revealedPath: string | null = null) {
    appStore.set(libraryExplorerRevealPathAtom, revealedPath)
    await renderOnTestPage(
        <Provider store={appStore}>
            <ExplorerMatchScope>
                <LibraryExplorer />
            </ExplorerMatchScope>
        </Provider>,
    )
    await screen.findByRole("button", { name: "Anime Libraries" })
}

const rowOf = (name: string) =>
    within(screen.getByRole("button", { name }).closest<HTMLElement>("[data-library-explorer-row]") as HTMLElement)
const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const search = (value: string) =>
    fireEvent.change(screen.getByRole("textbox", { name: "Search files and folders" }), { target: { value } })
const changes = () => server.events.filter((event) => !event.startsWith("GET"))

async function choose(row: string, ...items: string[]) {
    fireEvent.contextMenu(screen.getByRole("button", { name: row }))
    for (const item of items) fireEvent.click(await screen.findByRole("menuitem", { name: item }))
}

async function listItems(row: string) {
    fireEvent.contextMenu(screen.getByRole("button", { name: row }))
    const menu = await screen.findByRole("menu")
    const items = within(menu).getAllByRole("menuitem", { name: /files$/ })
    fireEvent.keyDown(menu, { key: "Escape" })
    return items.map(({ textContent }) => textContent)
}

test("shows a lock's new state immediately, and reverts it if the server refuses", async () => {
    await renderExplorer("/LIB/kites/kites 2.mkv")
    expect(appStore.get(libraryExplorerRevealPathAtom)).toBeNull()
    expect(appStore.get(libraryExplorerSelectedNodeAtom)?.name).toBe("Kites 2.mkv")

    server.refused.add(UPDATE)
    fireEvent.click(rowOf("Kites 2.mkv").getByRole("button", { name: "Lock" }))
    rowOf("Kites 2.mkv").getByRole("button", { name: "Unlock" })
    await waitFor(() => rowOf("Kites 2.mkv").getByRole("button", { name: "Lock" }))
    expect(changes()).toEqual([
        `${UPDATE} {"paths":["/lib/Kites/Kites 2.mkv"],"action":"lock"}`,
        "error: Error: refused",
    ])
})

test("a tree that loads before the server has accepted a lock doesn't revert the lock", async () => {
    await renderExplorer("/lib/Kites/Kites 2.mkv")
    server.refused.add(TREE)
    fireEvent.click(rowOf("Kites 2.mkv").getByRole("button", { name: "Lock" }))
    const treeKey = [API_ENDPOINTS.LIBRARY_EXPLORER.GetLibraryExplorerFileTree.key]
    await act(async () => queryClient.setQueryData(treeKey, { root: { ...SAMPLE_TREE } }))
    await waitFor(() => expect(changes()[0]).toMatch(UPDATE))
    rowOf("Kites 2.mkv").getByRole("button", { name: "Unlock" })
})

test("asks before locking a folder with subfolders, and shows the number of files", async () => {
    await renderExplorer()
    fireEvent.click(rowOf("Kites").getByRole("button", { name: "Lock all files" }))
    expect(changes()).toEqual([])
    screen.getByText(/^This will lock 3 files/)
    click("Lock all")
    await waitFor(() => expect(changes()).toHaveLength(1))
    expect(changes()[0]).toContain('Extras/Menu.mkv"],"action":"lock"}')
})

test("a row's lock and menu apply only to files that match the search and the filter", async () => {
    await renderExplorer()
    search("kites 1")
    fireEvent.click(rowOf("Kites").getByRole("button", { name: "Unlock all files" }))
    click("Unlock all")
    await waitFor(() => expect(changes()).toEqual([`${UPDATE} {"paths":["/lib/Kites/Kites 1.mkv"],"action":"unlock"}`]))
    search("")

    click("1 unmatched file")
    // The count still includes the whole folder.
    rowOf("Anime Libraries").getByText("3 / 6")
    expect(rowOf("Anime Libraries").queryByRole("button", { name: /all files$/ })).toBeNull()
    expect(await listItems("Anime Libraries")).toEqual(["Match files", "Ignore files"])
    await choose("Anime Libraries", "Ignore files")
    await waitFor(() => expect(changes()[1]).toBe(`${UPDATE} {"paths":["/lib/Loose/Tape.mkv"],"action":"ignore"}`))
})

test("asks before unmatching several files, and names all of them, including those that the search hides", async () => {
    await renderExplorer("/lib/Kites/Kites 1.mkv")
    click("Select")
    fireEvent.click(screen.getByRole("checkbox", { name: "Select Kites 1.mkv" }))
    fireEvent.click(screen.getByRole("checkbox", { name: "Select Kites 2.mkv" }))
    search("moon")
    click("Unmatch 2 files")
    const question = within(await screen.findByRole("dialog", { name: "Unmatch files" }))
    question.getByText("Kites 1.mkv")
    question.getByText("Kites 2.mkv")
    expect(changes()).toEqual([])
    fireEvent.click(question.getByRole("button", { name: "Unmatch" }))
    await waitFor(() =>
        expect(changes()).toEqual([
            `${UPDATE} {"paths":["/lib/Kites/Kites 1.mkv","/lib/Kites/Kites 2.mkv"],"action":"unmatch"}`,
        ]),
    )
})

test("marks folders that contain selected files, and keeps the deletion dialog open if the server refuses the request", async () => {
    await renderExplorer("/lib/Loose/Tape.mkv")
    click("Select")
    expect(rowOf("New.mkv").queryByRole("checkbox")).toBeNull()
    fireEvent.click(screen.getByRole("checkbox", { name: "Select Loose" }))
    const states = ["Anime Libraries", "Loose", "Tape.mkv", "Kites"].map((name) =>
        screen.getByRole("checkbox", { name: `Select ${name}` }).getAttribute("aria-checked"),
    )
    expect(states).toEqual(["mixed", "true", "true", "false"])
    screen.getByRole("button", { name: "Match 2 files" })
    screen.getByRole("button", { name: "Ignore 2 files" })

    click("Delete 2 files")
    server.refused.add("DELETE /library/local-files")
    const confirm = async () => {
        fireEvent.click(await screen.findByRole("button", { name: "Delete" }))
        const question = await screen.findByRole("dialog", { name: "Delete files" })
        fireEvent.click(within(question).getByRole("button", { name: "Delete" }))
    }
    await confirm()
    const request = 'DELETE /library/local-files {"paths":["/lib/Loose/Tape.mkv","/lib/Loose/New.mkv"]}'
    const refresh = "POST /library/explorer/file-tree/refresh"
    await waitFor(() => expect(changes()).toEqual([request, "error: Error: refused", refresh]))
    server.refused.clear()
    await confirm()
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await waitFor(() => expect(changes().slice(3)).toEqual([request, "success: Files deleted", refresh]))
})

test("deletes a folder's files except those that the user deselects", async () => {
    await renderExplorer()
    await choose("Kites", "More", "Delete files")
    fireEvent.click(await screen.findByRole("checkbox", { name: /Kites 1.mkv$/ }))
    click("Delete")
    const question = (await screen.findByText(/^2 files will be deleted\./)).closest<HTMLElement>("[role=dialog]")
    fireEvent.click(within(question as HTMLElement).getByRole("button", { name: "Delete" }))
    await waitFor(() =>
        expect(changes()[0]).toBe(
            'DELETE /library/local-files {"paths":["/lib/Kites/Kites 2.mkv","/lib/Kites/Extras/Menu.mkv"]}',
        ),
    )
})

test("after a deletion that failed halfway, removes deleted files from the list without adding new ones", async () => {
    await renderExplorer()
    await choose("Kites", "More", "Delete files")
    server.refused.add("DELETE /library/local-files")
    const left = [file("/lib/Kites/Kites 2.mkv", { mediaId: 1 }), file("/lib/Kites/Kites 3.mkv", { mediaId: 1 })]
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [folder("/lib/Kites", [1], ...left)] } }
    click("Delete")
    const question = (await screen.findByText(/^3 files will be deleted\./)).closest<HTMLElement>("[role=dialog]")
    fireEvent.click(within(question as HTMLElement).getByRole("button", { name: "Delete" }))
    await waitFor(() => expect(screen.getAllByRole("checkbox", { name: /mkv$/ })).toHaveLength(1))
    screen.getByRole("checkbox", { name: /Kites 2.mkv$/ })
    click("Delete")
    await screen.findByText(/^1 file will be deleted\./)

    // Another device has deleted the last file.
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [] } }
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("opens unmatched files in the explorer's own drawer", async () => {
    await renderExplorer()
    await choose("Loose", "Match files")
    await screen.findByRole("dialog", { name: "Unmatched files" })
    expect(screen.getAllByRole("checkbox").map((box) => box.getAttribute("aria-checked"))).toEqual(["true", "true"])
    screen.getByText("tape.mkv", { selector: "label" })
    expect(appStore.get(unmatchedFileManagerOpenAtom)).toBe(false)
})

test("opens a drawer with all files of an anime that is in none of the user's lists", async () => {
    const elsewhere = folder("/lib/More", [99], file("/lib/More/Moon 2.mkv", { mediaId: 99 }))
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [...(SAMPLE_TREE.children ?? []), elsewhere] } }
    await renderExplorer()
    await choose("Hidden", "Resolve unknown media")
    const drawer = within(await screen.findByRole("dialog", { name: "Hidden Media" }))
    for (const name of [/moon\.mkv$/, /moon 2\.mkv$/]) drawer.getByText(name)
})

test("a folder's menu ignores unscanned files when it offers to match or unmatch files", async () => {
    const matched = file("/lib/Seen/1.mkv", { mediaId: 1 })
    const seen = folder("/lib/Seen", [1], matched, file("/lib/Seen/2.mkv"))
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [...(SAMPLE_TREE.children ?? []), seen] } }
    await renderExplorer()
    expect(await listItems("Fresh")).toEqual(["Ignore files"])
    expect(await listItems("Loose")).toEqual(["Match files", "Ignore files"])
    expect(await listItems("Seen")).toEqual(["Unmatch files", "Ignore files"])
})

test("shows the files to match one folder at a time, and leaves out files that have been ignored, deleted or matched", async () => {
    const folders = ["A", "B", "C"].map((name) =>
        folder(`/lib/${name}`, [], file(`/lib/${name}/1.mkv`, {}), file(`/lib/${name}/2.mkv`, { ignored: true })),
    )
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: folders } }
    await renderExplorer()
    await choose("Anime Libraries", "Match files")
    await screen.findByText("1 / 3")
    screen.getByText("/lib/a")
    expect(screen.getAllByRole("checkbox", { name: /mkv$/ })).toHaveLength(1)

    // Another device has matched the files of B.
    const matched = folder("/lib/B", [1], file("/lib/B/1.mkv", { mediaId: 1 }))
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [matched, ...folders.slice(2)] } }
    click("Ignore selection")
    await screen.findByText("/lib/c")
    expect(changes()[0]).toBe(`${UPDATE} {"paths":["/lib/a/1.mkv"],"action":"ignore"}`)
    expect(screen.queryByRole("button", { name: "Next" })).toBeNull()
})

test("doesn't offer to delete a selected file that no longer exists", async () => {
    await renderExplorer("/lib/Loose/Tape.mkv")
    click("Select")
    fireEvent.click(screen.getByRole("checkbox", { name: "Select Loose" }))
    const loose = folder("/lib/Loose", [], file("/lib/Loose/New.mkv"))
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [loose] } }
    await act(() => queryClient.invalidateQueries())
    fireEvent.click(await screen.findByRole("button", { name: "Delete 1 file" }))
    await screen.findByText("/lib/Loose/New.mkv")
    expect(screen.queryByText("/lib/Loose/Tape.mkv")).toBeNull()
})

test("saves a file's metadata with a whole episode number, and then closes the dialog", async () => {
    const moon = file("/lib/Moon.mkv", { mediaId: 1, metadata: { episode: 1, aniDBEpisode: "1", type: "main" } })
    server.replies[TREE] = { root: { ...SAMPLE_TREE, children: [moon] } }
    await renderExplorer()
    await choose("Moon.mkv", "Edit metadata")
    fireEvent.change(await screen.findByLabelText("AniDB episode"), { target: { value: "s1" } })
    await userEvent.type(screen.getByRole("spinbutton"), "2.5")
    click("Save")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(changes()[0]).toMatch(/^PATCH \/library\/local-file .*"episode":12,"aniDBEpisode":"S1"/)
})

test("clicking a badge filters the tree until the user removes the filter, and shows the first result", async () => {
    await renderExplorer()
    const tree = document.querySelector("[data-radix-scroll-area-viewport]") as HTMLElement
    tree.scrollTop = 500
    click("1 file with hidden media")
    expect(tree.scrollTop).toBe(0)
    expect(screen.queryByRole("button", { name: "Loose" })).toBeNull()
    rowOf("Hidden").getByText("Unknown media")
    click("Filter: Unknown media")
    screen.getByRole("button", { name: "Loose" })
})

test('opens "Super update" for the files of a row, even outside selection mode', async () => {
    await renderExplorer()
    await choose("Kites", "Super update")
    await screen.findByRole("dialog", { name: "Super update" })
    expect(screen.getAllByRole("listitem").map((row) => row.textContent)).toEqual([
        "Kites 1.mkv",
        "Kites 2.mkv",
        "Menu.mkv",
    ])

    fireEvent.keyDown(screen.getByRole("dialog", { name: "Super update" }), { key: "Escape" })
    await waitFor(() => expect(appStore.get(libraryExplorerSelectedPathsAtom).size).toBe(0))
})

test("the drawer keeps the search text while the window is too narrow", async () => {
    const resizeTo = (width: number) =>
        act(() => {
            vi.stubGlobal("innerWidth", width)
            window.dispatchEvent(new Event("resize"))
        })
    const NOTE = "Library explorer can only be rendered on larger screens."
    resizeTo(1440)
    appStore.set(libraryExplorerOpenAtom, true)
    await renderOnTestPage(
        <Provider store={appStore}>
            <LibraryExplorerDrawer />
        </Provider>,
    )
    await screen.findByRole("button", { name: "Anime Libraries" })
    search("kites")
    resizeTo(960)
    screen.getByText(NOTE)
    expect(screen.queryByRole("textbox")).toBeNull()
    resizeTo(1440)
    expect(screen.queryByText(NOTE)).toBeNull()
    expect(screen.getByRole("textbox")).toHaveProperty("value", "kites")
})
