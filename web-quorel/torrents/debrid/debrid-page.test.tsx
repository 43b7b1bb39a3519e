import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { DebridTorrentItem } from "@/core/records/debrid"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { DebridPage } from "./debrid-page"

const server = createFakeServer()
const LIST = "GET /debrid/torrents"

const item = (name: string, given: DebridTorrentItem = {}): DebridTorrentItem => ({
    id: name,
    name,
    status: "completed",
    completionPercentage: 100,
    speed: "0 B/s",
    eta: "",
    added: "",
    isReady: true,
    ...given,
})

async function renderPage(items: DebridTorrentItem[], debridSettings: object = { enabled: true, provider: "torbox" }) {
    server.replies[LIST] = items
    appStore.set(serverStatusAtom, { settings: { library: { libraryPath: "/anime" } }, debridSettings })
    appStore.set(websocketConnectedAtom, true)
    const socket = new FakeWebSocket("ws://server")
    await renderOnTestPage(
        <Provider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <DebridPage />
            </WebsocketContext>
        </Provider>,
    )
    const tell = (status: string, itemID = "Show") =>
        act(async () =>
            socket.push({
                type: "debrid-download-progress",
                payload: { itemID, status, totalBytes: "1 MB", totalSize: "9 MB" },
            }),
        )
    return { tell }
}

const polls = () => server.events.filter((event) => event === LIST).length
const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))
const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))

test.each<[DebridTorrentItem, string, string[], string | null]>([
    [{}, "Show100% 0 B/s - Completed", ["Download", "Remove"], null],
    [
        { status: "downloading", completionPercentage: 41, eta: "3m", isReady: false, added: "2026-01-02T10:05:00" },
        "Show41% 0 B/s 3m - 2026-01-02 10:05",
        ["Remove"],
        "41",
    ],
    [
        { status: "paused", eta: "3m", isQueuedForLocalDownload: true, isReady: false },
        "B/s Waiting...",
        ["Remove"],
        "100",
    ],
    [{ isQueuedForLocalDownload: true }, "Completed Queued", ["Download", "Remove"], null],
    [{ status: "other", added: "soon" }, "Show100% 0 B/s", ["Download", "Remove"], "100"],
    [{ isDownloadingLocally: true }, "Completed DownloadingPreparing local files", ["Cancel download", "Remove"], null],
])("shows the status and actions of the item %o", async (given, text, buttons, bar) => {
    await renderPage([item("Show", given)])
    const list = await screen.findByRole("list")
    expect(list.textContent?.replaceAll(/\s+/g, " ").trim()).toMatch(text)
    expect(
        within(list)
            .getAllByRole("button")
            .map((button) => button.getAttribute("aria-label")),
    ).toEqual(buttons)
    expect(within(list).queryByRole("progressbar")?.getAttribute("aria-valuenow") ?? null).toBe(bar)
})

test("shows the progress of a local download, and polls more often until it ends", async () => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    const { tell } = await renderPage([item("Show")])
    await screen.findByText("Show")
    await tell("downloading")
    screen.getByText("1 MB / 9 MB")
    const before = polls()
    await pass(11_000)
    expect(polls()).toBe(before + 2)

    await tell("cancelled")
    expect(screen.queryByText("1 MB / 9 MB")).toBeNull()
    await waitFor(() => expect(polls()).toBe(before + 3))
    await tell("downloading")
    await tell("moved")
    expect(screen.queryByText("1 MB / 9 MB")).toBeNull()
    await pass(20_000)
    expect(polls()).toBe(before + 3)
})

test("discards download progress when the socket reconnects", async () => {
    const { tell } = await renderPage([item("Show")])
    await screen.findByText("Show")
    await tell("downloading")
    const before = polls()
    await act(async () => appStore.set(websocketConnectedAtom, false))
    await act(async () => appStore.set(websocketConnectedAtom, true))
    expect(screen.queryByText("1 MB / 9 MB")).toBeNull()
    await waitFor(() => expect(polls()).toBe(before + 1))
})

test("downloads an item to the selected folder", async () => {
    await renderPage([item("Show")])
    fireEvent.click(await screen.findByRole("button", { name: "Download" }))
    const dialog = within(await screen.findByRole("dialog"))
    const field = dialog.getByRole("textbox")
    expect(field).toHaveProperty("value", "/anime")
    const download = dialog.getByRole("button", { name: "Download" })
    for (const [path, isTooShort] of [
        ["/", true],
        ["/films", false],
    ] as const) {
        fireEvent.change(field, { target: { value: path } })
        fireEvent.blur(field)
        await waitFor(() => expect(download).toHaveProperty("disabled", isTooShort))
    }
    fireEvent.click(download)
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    const request = JSON.stringify({ torrentItem: item("Show"), destination: "/films" })
    expect(server.events).toContain(`POST /debrid/torrents/download ${request}`)
})

test("a response for one item doesn't close another item's dialog", async () => {
    await renderPage([item("Show"), item("Film")])
    const [first, second] = await screen.findAllByRole("button", { name: "Download" })
    fireEvent.click(first as HTMLElement)
    fireEvent.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Download" }))
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" })
    fireEvent.click(second as HTMLElement)
    await waitFor(() => expect(server.events).toContain("info: Download started"))
    expect(screen.getByRole("dialog").textContent).toContain("Film")
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" })
})

test("reports only successful refreshes, and stops polling after a failure until the user retries", async () => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    await renderPage([item("Show")])
    await screen.findByText("Show")
    click("Refresh")
    await waitFor(() => expect(server.events).toContain("info: Refreshed"))
    server.refused.add(LIST)
    click("Refresh")
    await pass(20_000)
    screen.getByText("Failed to connect")
    const before = polls()
    await pass(60_000)
    expect(polls()).toBe(before)
    expect(server.events.filter((event) => event === "info: Refreshed")).toHaveLength(1)
    server.refused.clear()
    click("Retry")
    await screen.findByText("Show")
})

test.each([
    ["premiumize", "Premiumize", true],
    ["dummy", "dummy", false],
])("the page of the provider %s has the title %s", async (provider, title, hasDashboard) => {
    await renderPage([], { enabled: true, provider })
    screen.getByRole("heading", { name: title })
    expect(!!screen.queryByRole("link", { name: "Dashboard" })).toBe(hasDashboard)
    await screen.findByText("No active torrents")
})

test("doesn't request the list of torrents without a debrid service", async () => {
    await renderPage([], { enabled: false, provider: "torbox" })
    screen.getByText("Debrid not enabled")
    expect(polls()).toBe(0)
})
