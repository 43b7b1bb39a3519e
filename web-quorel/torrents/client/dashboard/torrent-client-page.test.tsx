import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { expect, test } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { TorrentClientPage } from "./torrent-client-page"

const server = createFakeServer()
const LIST = "GET /torrent-client/list?sort=queue"

const torrent = (hash: string, given: TorrentClientTorrent = {}): TorrentClientTorrent => ({
    hash,
    name: `Show ${hash}`,
    status: "downloading",
    progress: 0.5,
    size: "1 GB",
    contentPath: `/dl/${hash}`,
    ...given,
})

const setTorrentSettings = (settings: object) =>
    act(() =>
        appStore.set(serverStatusAtom, { settings: { torrent: { defaultTorrentClient: "tovarin", ...settings } } }),
    )

async function renderPage(torrents: TorrentClientTorrent[]) {
    server.replies[LIST] = torrents
    setTorrentSettings({})
    await renderOnTestPage(
        <Provider store={appStore}>
            <TorrentClientPage />
        </Provider>,
    )
    await screen.findByRole("heading", { name: "Torrent client" })
}

const poll = () =>
    act(() => queryClient.refetchQueries({ queryKey: [API_ENDPOINTS.TORRENT_CLIENT.GetActiveTorrentList.key] }))
const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const check = (name: string) => fireEvent.click(screen.getByRole("checkbox", { name }))
const rightClick = (name: string) => fireEvent.contextMenu(screen.getByText(name))
const clickItem = async (name: string) => fireEvent.click(await screen.findByRole("menuitem", { name }))
const rowCount = () => screen.getAllByRole("checkbox", { name: /^Select Show/ }).length
const sent = () => server.getBodies("POST /torrent-client/action")

test("the toolbar's commands apply to all selected torrents, even those hidden by the filter", async () => {
    await renderPage([torrent("a"), torrent("b", { status: "paused" }), torrent("c", { status: "seeding" })])
    check("Select Show a")
    check("Select Show b")
    click(/^Seeding/)
    expect(rowCount()).toBe(1)
    click("Resume")
    await waitFor(() =>
        expect(sent()).toEqual([
            { action: "resume", hash: "a", dir: "/dl/a" },
            { action: "resume", hash: "b", dir: "/dl/b" },
        ]),
    )
})

test("adds up the speeds of all torrents", async () => {
    await renderPage([
        torrent("a", { downSpeed: "1.5 MB/s", upSpeed: "100 KB/s" }),
        torrent("b", { downSpeed: "512 KB/s", upSpeed: "50 KB/s" }),
    ])
    screen.getByText("DL: 2.0 MB/s")
    screen.getByText("UL: 150 KB/s")
})

test("removes only the torrent whose context menu was used, and stops requesting its details", async () => {
    await renderPage(["a", "b", "c"].map((hash) => torrent(hash)))
    for (const hash of ["a", "b", "c"]) check(`Select Show ${hash}`)
    rightClick("Show b")
    await clickItem("Remove")
    const question = await screen.findByRole("dialog", { name: "Remove torrent" })
    expect(within(question).getAllByRole("listitem")).toHaveLength(1)
    within(question).getByText("Show b")
    await waitFor(() => expect(server.events).toContain("GET /torrent-client/details?hash=b"))
    // Wait until no request is running. Otherwise, a pending request for the details would be counted as sent after the
    // removal.
    while (queryClient.isFetching()) await act(() => new Promise((resolve) => setTimeout(resolve)))
    server.refused.add("GET /torrent-client/details?hash=b")
    server.events = []
    click("Confirm")
    await waitFor(() => expect(server.events.filter((event) => event === LIST)).not.toHaveLength(0))
    server.replies[LIST] = [torrent("a"), torrent("c")]
    await poll()
    await waitFor(() => expect(rowCount()).toBe(2))
    expect(sent()).toEqual([{ action: "remove", hash: "b", dir: "/dl/b" }])
    expect(server.events.filter((event) => /details|error/.test(event))).toEqual([])
})

test("keeps the filter and typed text during an outage", async () => {
    await renderPage([torrent("a"), torrent("b", { status: "seeding" })])
    click(/^Downloading/)
    rightClick("Show a")
    await clickItem("Rename")
    fireEvent.change(await screen.findByLabelText("Display name"), { target: { value: "Half" } })

    server.refused.add(LIST)
    await poll()
    await waitFor(() => expect(screen.getByText("Could not load torrents")).toBeTruthy())
    server.refused.clear()
    await poll()
    await waitFor(() => expect(screen.queryByText("Could not load torrents")).toBeNull())
    fireEvent.change(screen.getByLabelText("Display name"), { target: { value: "Half a name" } })
    fireEvent.click(within(screen.getByRole("dialog")).getByRole("button", { name: "Rename" }))
    await waitFor(() => expect(sent()).toEqual([{ action: "rename", hash: "a", name: "Half a name" }]))
    expect(rowCount()).toBe(1)
})

test("when moving a torrent, suggests the folder that contains its content, and sends the folder that the user enters", async () => {
    await renderPage([torrent("a")])
    check("Select Show a")
    click("Change save path")
    expect(screen.getByLabelText<HTMLInputElement>("New save path").value).toBe("/dl")
    await userEvent.clear(screen.getByLabelText("New save path"))
    await userEvent.type(screen.getByLabelText("New save path"), "/films/new{Enter}")
    await waitFor(() => expect(sent()).toEqual([{ action: "move-storage", hash: "a", dir: "/films/new" }]))
})

test("opens each page at its top, the first page after a search, and the last page if the current one no longer exists", async () => {
    await renderPage(Array.from({ length: 120 }, (_, index) => torrent(String(index))))
    const scroller = screen.getByRole("table").parentElement as HTMLElement
    scroller.scrollTop = 500
    click("Next page")
    expect(screen.getByText("Showing 51–100 of 120")).toBeTruthy()
    expect(scroller.scrollTop).toBe(0)
    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "SHOW" } })
    expect(screen.getByText("Showing 1–50 of 120")).toBeTruthy()

    click("3")
    server.replies[LIST] = Array.from({ length: 60 }, (_, index) => torrent(String(index)))
    await poll()
    await waitFor(() => expect(screen.getByText("Showing 51–60 of 60")).toBeTruthy())
    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "nothing" } })
    expect(screen.getByText("No torrents match this view.")).toBeTruthy()
})

test("keeps typed speed limits until the torrent settings change, and closes the popover only after a successful save", async () => {
    await renderPage([])
    click("Speed limits")
    const field = () => screen.getByLabelText<HTMLInputElement>("Download (KB/s)")
    await userEvent.clear(field())
    await userEvent.type(field(), "1,500")
    await userEvent.clear(screen.getByLabelText("Upload (KB/s)"))
    setTorrentSettings({})
    expect(field().value).toBe("1,500")

    server.refused.add("POST /torrent-client/action")
    server.replies["GET /status"] = { settings: { torrent: { tovarinUploadLimit: 20 } } }
    click("Apply limits")
    await waitFor(() => expect(sent()).toEqual([{ action: "set-limits", downloadLimit: 1500, uploadLimit: 20 }]))
    expect(field().value).toBe("1,500")
    setTorrentSettings({ tovarinDownloadLimit: 70 })
    expect(field().value).toBe("70")

    server.refused.clear()
    await waitFor(() =>
        expect(screen.getByRole<HTMLButtonElement>("button", { name: "Apply limits" }).disabled).toBe(false),
    )
    click("Apply limits")
    await waitFor(() => expect(screen.queryByLabelText("Download (KB/s)")).toBeNull())
})

test("shows a notice instead of the dashboard for other torrent clients", async () => {
    await renderPage([])
    setTorrentSettings({ defaultTorrentClient: "qbittorrent" })
    expect(screen.getByText("Tovarin torrent client is not active")).toBeTruthy()
    expect(screen.getByRole("link", { name: "Open settings" }).getAttribute("href")).toBe("/settings")
})
