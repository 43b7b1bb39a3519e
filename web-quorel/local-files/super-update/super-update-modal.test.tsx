/*
 * Tests the super update dialog from the user's side: open it with its button, fill in the fields
 * by label, then compare the preview rows, the request bodies and the toasts in `server.events`.
 * The files live in `filesAtom`, which feeds both the components and the file tree reply, so
 * setting it stands for a change on disk. `openModal` returns the Jotai store, through which a
 * test changes files, selection or visibility while the dialog is mounted. Changes to the store
 * after rendering are wrapped in `act` so that the rows are up to date when they are read.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { atom, createStore, Provider, useAtomValue } from "jotai"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { LocalFileMetadata } from "@/core/records/local-file"
import {
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
    superUpdateModalOpenAtom,
} from "../explorer/explorer-state"
import { file } from "../explorer/sample-tree"
import { SuperUpdateButton } from "./super-update-button"
import { SuperUpdateModal } from "./super-update-modal"

const server = createFakeServer()
const UPDATE = "PATCH /library/local-files/super-update"

type Files = Record<string, LocalFileMetadata | undefined>

/** Files by name. The components and the fake server both use them. */
const filesAtom = atom<Files>({})
/**
 * Nodes keep the insertion order of the record, which matters because the tests expect numbers in
 * that order. A file with `undefined` as its metadata gets no options at all.
 */
const nodesAtom = atom((get) =>
    Object.entries(get(filesAtom)).map(([name, metadata]) => file(`/a/${name}`, metadata && { metadata })),
)

/**
 * Sets the reply while rendering, so a new value in `filesAtom` updates the props and the server's
 * file tree together.
 */
function SuperUpdate() {
    const nodes = useAtomValue(nodesAtom)
    server.replies["GET /library/explorer/file-tree"] = { root: { kind: "directory", children: nodes } }
    return (
        <>
            <SuperUpdateButton fileNodes={nodes} />
            <SuperUpdateModal fileNodes={nodes} />
        </>
    )
}

/**
 * Fills the store before rendering, so the selection is in place when the dialog opens. By default
 * every file is selected; pass `selected` to leave some in the folder as unselected neighbours.
 */
async function openModal(files: Files, selected = Object.keys(files)) {
    const store = createStore()
    store.set(filesAtom, files)
    store.set(libraryExplorerSelectionModeAtom, true)
    store.set(libraryExplorerSelectedPathsAtom, new Set(selected.map((name) => `/a/${name}`)))
    await renderOnTestPage(
        <Provider store={store}>
            <SuperUpdate />
        </Provider>,
    )
    click("Super update")
    await screen.findByRole("dialog", { name: "Super update" })
    return store
}

/**
 * A string has to match the whole accessible name, so `click("Apply (2)")` also checks the number
 * of changes on the button.
 */
const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const check = (name: string) => fireEvent.click(screen.getByRole("checkbox", { name }))
/**
 * Labels match as a whole too: "Search" finds the field of a rule and not "Search for".
 */
const type = (field: string, value: string) => fireEvent.change(screen.getByLabelText(field), { target: { value } })
/**
 * Joins the texts of a row without separators: old name, new name, reason or differences, then
 * badges. An unchanged file yields just its name.
 */
const getRows = () => screen.queryAllByRole("listitem").map((row) => row.textContent)
const sentFiles = () => server.getBodies(UPDATE)[0].files
const metadata = (episode: number, aniDBEpisode = `${episode}`): LocalFileMetadata => ({
    episode,
    aniDBEpisode,
    type: "main",
})

test("changes names and episodes together, then resets the form", async () => {
    const store = await openModal({ "Kites 13.mkv": metadata(13), "Kites 14.mkv": metadata(14), "New.mkv": undefined })
    expect(getRows()).toEqual(["Kites 13.mkv", "Kites 14.mkv", "New.mkv"])
    expect(screen.getByRole("button", { name: "Apply (0)" })).toHaveProperty("disabled", true)

    type("Search for", "Kites \\d+")
    // `fireEvent` returns false if a handler prevented the default action, so this checks that
    // Enter in the field doesn't submit anything.
    const isSubmitting = fireEvent.keyDown(screen.getByLabelText("Search for"), { key: "Enter" })
    expect(isSubmitting).toBe(false)
    // The numbers start at 1 and are padded to two digits: 01 and 02. "New.mkv" doesn't match the
    // search and keeps its name.
    type("Replace with", "Kites S2 ${padding=2;start=1}")
    check("Edit file metadata")
    click("Add Rule")
    // The filter lets only episode 14 through, which becomes 14 - 12 = 2. Episode 13 is renamed
    // without a metadata change.
    type("Search", ">13")
    type("Replace", "decrement=12")
    expect(getRows()).toEqual([
        "Kites 13.mkvKites S2 01.mkvRenamed",
        "Kites 14.mkvKites S2 02.mkvEpisode: 14 → 2RenamedMetadata",
        "New.mkv",
    ])
    // Switching metadata editing off hides the effect of the rule but must not delete it, since
    // the request below still relies on it.
    check("Edit file metadata")
    expect(getRows()[1]).toBe("Kites 14.mkvKites S2 02.mkvRenamed")
    check("Edit file metadata")

    click("Apply (2)")
    await waitFor(() => expect(store.get(superUpdateModalOpenAtom)).toBe(false))
    // Name and metadata of a file travel in one entry. The first file has no `metadata` key,
    // because only its name changes.
    expect(sentFiles()).toEqual([
        { path: "/a/Kites 13.mkv", newName: "Kites S2 01.mkv" },
        { path: "/a/Kites 14.mkv", newName: "Kites S2 02.mkv", metadata: { ...metadata(14), episode: 2 } },
    ])
    expect(server.events).toContain("success: Successfully updated 2 filename(s) and 1 metadata")
    // Opens the dialog again through the atom. The draft outlives closing, so the empty field
    // shows that success has reset it.
    act(() => store.set(superUpdateModalOpenAtom, true))
    expect(screen.getByLabelText("Search for")).toHaveProperty("value", "")
    const checked = screen.getAllByRole("checkbox", { checked: true })
    expect(checked).toEqual(["Use regex", "Enumerate items"].map((name) => screen.getByRole("checkbox", { name })))
})

test("after a failure halfway, shows and sends only the remaining changes", async () => {
    const store = await openModal({
        "Kites 7.mkv": metadata(7),
        "Kites 8.mkv": metadata(8),
        "Kites 9.mkv": metadata(9),
    })
    type("Search for", "Kites \\d+")
    type("Replace with", "Wind ${start=1}")
    check("Edit file metadata")
    click("Add Rule")
    type("Replace", "increment=1")
    server.refused.add(UPDATE)
    click("Apply (3)")
    await waitFor(() => expect(server.events.at(-1)).toBe("error: Failed to rename files: refused"))

    // The state after one of three files is done: "Kites 7.mkv" has become "Wind 1.mkv" with
    // episode 8. The AniDB episode of "Kites 9.mkv" has also changed to "S9" in the meantime.
    const halfDone = { "Kites 8.mkv": metadata(8), "Kites 9.mkv": metadata(9, "S9"), "Wind 1.mkv": metadata(8, "7") }
    act(() => store.set(filesAtom, halfDone))
    expect(await screen.findByText(/The last attempt failed/)).toBeTruthy()
    // The finished file shows no further change, although its episode 8 would become 9 if the rule
    // ran again. The others keep the numbers 2 and 3 of the first attempt instead of starting over
    // at 1.
    const rest = [
        "Wind 1.mkv",
        "Kites 8.mkvWind 2.mkvEpisode: 8 → 9RenamedMetadata",
        "Kites 9.mkvWind 3.mkvEpisode: 9 → 10RenamedMetadata",
    ]
    expect(getRows()).toEqual(rest)
    act(() => store.set(superUpdateModalOpenAtom, false))
    // Selects just the files that exist now, while the dialog is closed. Neither this nor opening
    // the dialog again may restart the numbering.
    act(() => store.set(libraryExplorerSelectedPathsAtom, new Set(Object.keys(halfDone).map((name) => `/a/${name}`))))
    act(() => store.set(superUpdateModalOpenAtom, true))
    expect(getRows()).toEqual(rest)

    server.refused.clear()
    server.events = []
    click("Apply (2)")
    await waitFor(() => expect(store.get(superUpdateModalOpenAtom)).toBe(false))
    // The new episodes are combined with the current metadata, so "S9" survives instead of the
    // older "9".
    expect(sentFiles()).toEqual([
        { path: "/a/Kites 8.mkv", newName: "Wind 2.mkv", metadata: metadata(9, "8") },
        { path: "/a/Kites 9.mkv", newName: "Wind 3.mkv", metadata: metadata(10, "S9") },
    ])
})

test("after a failure, numbers the files again if the form or the selection changes", async () => {
    const store = await openModal({ "7.mkv": undefined, "8.mkv": undefined })
    type("Search for", "\\d")
    // Without options the numbers start at 0, so the first attempt plans "Wind 0.mkv" and "Wind
    // 1.mkv".
    type("Replace with", "Wind ${}")
    server.refused.add(UPDATE)
    click("Apply (2)")
    expect(await screen.findByText(/The last attempt failed/)).toBeTruthy()
    act(() => store.set(filesAtom, { "8.mkv": undefined, "Wind 0.mkv": undefined }))
    // With the form and the selection untouched, "8.mkv" keeps the number 1 from the failed
    // attempt.
    expect(getRows()).toEqual(["Wind 0.mkv", "8.mkvWind 1.mkvRenamed"])
    // With one file selected, the numbering starts again and "8.mkv" gets 0. That name belongs to
    // a file on disk, so only the names at the start of the row are compared.
    act(() => store.set(libraryExplorerSelectedPathsAtom, new Set(["/a/8.mkv"])))
    expect(getRows()).toEqual([expect.stringContaining("8.mkvWind 0.mkv")])
    act(() => store.set(libraryExplorerSelectedPathsAtom, new Set(["/a/8.mkv", "/a/Wind 0.mkv"])))
    // A new replacement also discards the old numbering. In "Wind 0.mkv" just the digit is
    // replaced, which gives "Wind Rain 1.mkv".
    type("Replace with", "Rain ${}")
    expect(getRows()).toEqual(["8.mkvRain 0.mkvRenamed", "Wind 0.mkvWind Rain 1.mkvRenamed"])
    expect(screen.queryByText(/The last attempt failed/)).toBeNull()
})

test("keeps a file's name if another file in the folder has the new one", async () => {
    await openModal({ "1.mkv": undefined, "21.mkv": undefined, "B.mkv": undefined }, ["1.mkv", "21.mkv"])
    // Only "1.mkv" starts with 1. Its new name "b.mkv" clashes with the unselected "B.mkv",
    // because names are compared without regard to letter case. The button still counts the
    // change, but no request is sent.
    type("Search for", "^1")
    type("Replace with", "b")
    click("Apply (1)")
    await waitFor(() =>
        expect(server.events).toEqual(["error: No valid changes to apply. Please check your settings."]),
    )

    server.events = []
    // Now "21.mkv" matches as well and becomes "2b.mkv", which is free. The valid change goes
    // through while the other one is skipped with a warning.
    type("Search for", "1")
    expect(getRows()[0]).toContain("Another file in this folder would have the same name.")
    click("Apply (2)")
    await waitFor(() => expect(server.events).toContain("success: Successfully updated 1 filename(s)"))
    expect(server.events.slice(0, 2)).toEqual([
        "warning: Applying 1 changes, skipping 1 invalid changes",
        `${UPDATE} {"files":[{"path":"/a/21.mkv","newName":"2b.mkv"}]}`,
    ])
})

test("renames a file once its new name is free, and leaves out files that exchange names", async () => {
    const store = await openModal({ "3.mkv": undefined, "2.mkv": undefined, "7.mkv": undefined, "4.mkv": undefined })
    type("Search for", ".")
    // Replaces the first character with 2, 3, 4 and 5 in turn. Files 3 and 2 would swap names,
    // while 7 can become 4 as soon as 4 has become 5.
    type("Replace with", "${start=2}")
    expect(getRows().map((row) => row?.includes("can't trade names"))).toEqual([true, true, false, false])
    click("Apply (4)")
    await waitFor(() => expect(server.events).toContain("success: Successfully updated 2 filename(s)"))
    // The order in the request matters: "4.mkv" has to move away before "7.mkv" can take its name.
    expect(server.events.slice(0, 2)).toEqual([
        "warning: Applying 2 changes, skipping 2 invalid changes",
        `${UPDATE} {"files":[{"path":"/a/4.mkv","newName":"5.mkv"},{"path":"/a/7.mkv","newName":"4.mkv"}]}`,
    ])
    // The selection follows the files: the old path of 7 turns into "/a/4.mkv" and that of 4 into
    // "/a/5.mkv". The two skipped files stay selected under their old names.
    expect([...store.get(libraryExplorerSelectedPathsAtom)]).toEqual(["/a/3.mkv", "/a/2.mkv", "/a/4.mkv", "/a/5.mkv"])
})

test("a rule for AniDB episodes replaces the whole value by default", async () => {
    await openModal({ "1.mkv": metadata(1) })
    check("Edit file metadata")
    click("Add Rule")
    const rule = within(screen.getByRole("group", { name: "Rule 1" }))
    fireEvent.click(rule.getByRole("combobox", { name: /Rule type/ }))
    fireEvent.click(await screen.findByRole("option", { name: "AniDB Episode" }))
    expect(rule.getByLabelText("Find (Text/Regex)")).toHaveProperty("value", "^(.*)$")
    // `$1` holds the whole old value because of the default pattern, so "1" becomes "S1". The file
    // name is unaffected, hence no "Renamed" badge.
    type("Replace", "S$1")
    expect(getRows()).toEqual(['1.mkvAniDB: "1" → "S1"Metadata'])
    fireEvent.click(rule.getByRole("button", { name: "Remove rule" }))
    expect(getRows()).toEqual(["1.mkv"])
})
