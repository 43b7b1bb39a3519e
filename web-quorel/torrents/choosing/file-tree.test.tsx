import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { expect, test } from "vitest"
import type { TorrentFilePreview } from "@/core/records/torrent"
import { buildFileTree, type FileTreeNode } from "./file-tree"
import { TorrentFileTreeMultiSelect } from "./torrent-file-tree-multi-select"

const PATHS = ["Lamp/Season 2/02.mkv", "Lamp/Season 10/01.mkv", "Lamp/Season 2/01.mkv", "Lamp/notes.txt"]
const files = PATHS.map(
    (path, index): TorrentFilePreview => ({ index, path, displayPath: path, displayTitle: path.split("/").at(-1) }),
)

test("groups a torrent's files by folder, and sorts them alphabetically", () => {
    const describe = ({ name, children, filePreview }: FileTreeNode): unknown =>
        children ? { [name]: children.map(describe) } : `${name} ${filePreview?.index}`
    expect(describe(buildFileTree(files))).toEqual({
        root: [{ Lamp: ["notes.txt 3", { "Season 10": ["01.mkv 1"] }, { "Season 2": ["01.mkv 2", "02.mkv 0"] }] }],
    })
    expect(files[0]?.index).toBe(0)
})

let chosen: number[] = []

function Files() {
    const [selected, setSelected] = useState<number[]>([])
    chosen = selected
    return (
        <TorrentFileTreeMultiSelect
            filePreviews={files}
            selectedIndices={selected}
            onSelectionChange={setSelected}
            getFileValue={({ index }) => index ?? -1}
        />
    )
}

test("selecting a folder during a search selects only the matching files", async () => {
    const user = userEvent.setup()
    render(<Files />)
    const getFolderState = () =>
        screen
            .getAllByRole("button", { name: "Lamp" })
            .map((button) => button.getAttribute("aria-pressed"))
            .find((state) => state !== null)
    const search = screen.getByPlaceholderText("Search files...")

    await user.type(search, "01.MKV")
    await waitFor(() => expect(screen.queryByText("notes.txt")).toBeNull())
    await user.click(screen.getByText("Lamp"))
    expect(chosen).toEqual([1, 2])
    expect(getFolderState()).toBe("true")

    await user.clear(search)
    await waitFor(() => expect(screen.getAllByText("notes.txt")).toBeDefined())
    expect(chosen).toEqual([1, 2])
    expect(getFolderState()).toBe("mixed")

    await user.click(screen.getByText("Lamp"))
    expect(chosen).toEqual([1, 2, 3, 0])
    await user.click(screen.getByText("Season 2"))
    expect(chosen).toEqual([1, 3])

    await user.type(search, "nothing")
    expect(await screen.findByText('No files found matching "nothing"')).toBeDefined()
})
