import { render, screen, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, it, vi } from "vitest"
import type { BuiltInTorrentDetails } from "@/core/records/torrent-client"
import { TorrentDetailsPanel, type TorrentDetailsPanelProps } from "./torrent-details-panel"

const perform = vi.fn()
beforeEach(() => {
    perform.mockClear()
})

const TORRENT = { hash: "a1", name: "Late Train", status: "downloading", progress: 0.5, queueIndex: 0 } as const
const DETAILS: BuiltInTorrentDetails = {
    torrent: { downloaded: 1536, uploaded: 0 },
    files: [
        { index: 0, path: "01.mkv", progress: 1, length: 1536, priority: 1 },
        { index: 7, path: "02.mkv", progress: 0.25, length: 900, priority: 0 },
    ],
    trackers: ["udp://one.example"],
    peers: [{ address: "", client: "" }],
}

function renderPanel(given: Partial<TorrentDetailsPanelProps> = {}) {
    const panel = (more: Partial<TorrentDetailsPanelProps>) => (
        <TorrentDetailsPanel
            torrent={TORRENT}
            details={DETAILS}
            isLoading={false}
            perform={perform}
            isPending={false}
            openInExplorer={vi.fn()}
            onRename={vi.fn()}
            {...given}
            {...more}
        />
    )
    const { rerender } = render(panel({}))
    return (more: Partial<TorrentDetailsPanelProps>) => rerender(panel(more))
}

const openTab = (name: string) => userEvent.click(screen.getByRole("tab", { name }))
const isDisabled = (button: HTMLElement) => (button as HTMLButtonElement).disabled

it("allows changing a file's priority until the file is complete", async () => {
    renderPanel()
    await openTab("Files")
    const [done, loading] = ["01.mkv", "02.mkv"].map((path) =>
        within(screen.getByRole("group", { name: `Priority of ${path}` })).getAllByRole("button"),
    )
    expect(done?.map(isDisabled)).toEqual([true, true, true])
    expect(done?.map((button) => button.getAttribute("aria-pressed"))).toEqual(["false", "true", "false"])
    await userEvent.click(loading?.[2] as HTMLElement)
    expect(perform).toHaveBeenCalledExactlyOnceWith({ action: "set-file-priority", hash: "a1", index: 7, priority: 2 })
})

it("when another torrent is shown, returns to the first tab, but keeps a partly typed tracker URL", async () => {
    const show = renderPanel()
    await openTab("Trackers")
    await userEvent.type(screen.getByRole("textbox"), "udp://t")
    const other = { ...TORRENT, hash: "b2" }
    show({ torrent: other, details: undefined, isLoading: true })
    show({ torrent: other })
    expect(screen.getByRole("tab", { selected: true }).textContent).toBe("General")

    await openTab("Trackers")
    await userEvent.type(screen.getByRole("textbox"), "wo{Enter}")
    expect(perform).toHaveBeenCalledExactlyOnceWith({ action: "add-tracker", hash: "b2", tracker: "udp://two" })
    expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("")
    await userEvent.click(screen.getByRole("button", { name: "Remove tracker" }))
    expect(perform).toHaveBeenLastCalledWith({ action: "remove-tracker", hash: "b2", tracker: "udp://one.example" })
})

it("shows the torrent even if its details fail to load", async () => {
    renderPanel({ details: undefined })
    expect(screen.getByText("Downloaded").nextSibling?.textContent).toBe("0 B")
    expect(screen.getByText("Queue position").nextSibling?.textContent).toBe("1")
    for (const [tab, text] of [
        ["Files", "Waiting for torrent metadata."],
        ["Trackers", "No trackers are listed."],
        ["Peers", "No connected peers."],
    ] as const) {
        await openTab(tab)
        expect(screen.getByText(text)).toBeTruthy()
    }
})

it("renders only the visible files and a few more", async () => {
    vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(45)
    const files = Array.from({ length: 5000 }, (_, index) => ({ index, path: `${index}.mkv`, progress: 0, length: 1 }))
    renderPanel({ details: { files } })
    await openTab("Files")
    expect(screen.getByText("0.mkv")).toBeTruthy()
    expect(screen.getAllByRole("row").length).toBeLessThan(100)
})
