import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { TorrentListPage } from "./torrent-list-page"

const server = createFakeServer()
const LIST = "GET /torrent-client/list?sort=newest"

const torrent = (name: string, given: TorrentClientTorrent = {}): TorrentClientTorrent => ({
    hash: name,
    name,
    status: "downloading",
    progress: 0.4567,
    downSpeed: "2 MB/s",
    upSpeed: "1 KB/s",
    eta: "5m",
    seeds: 3,
    contentPath: `/dl/${name}`,
    ...given,
})

async function renderPage(torrents: TorrentClientTorrent[], defaultTorrentClient = "tovarin") {
    server.replies[LIST] = torrents
    appStore.set(serverStatusAtom, { settings: { torrent: { defaultTorrentClient } } })
    const page = await renderOnTestPage(
        <Provider store={appStore}>
            <TorrentListPage />
        </Provider>,
    )
    await waitFor(() => screen.getByText(/^Downloading:/))
    return page
}

const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const sentActions = () => server.getBodies("POST /torrent-client/action")

test.each<[string, TorrentClientTorrent, string, string[], string | null]>([
    ["a downloading torrent", { seeds: 1 }, "45.7% 2 MB/s 1 KB/s 5m - 1 seed - Downloading", ["Pause", "Remove"], "45"],
    ["a paused torrent", { status: "paused", seeds: 0 }, "0 seeds - Paused", ["Resume", "Remove"], "45"],
    ["a seeding torrent", { status: "seeding", progress: 1 }, "1 KB/s - 3 seeds - Seeding", ["End", "Remove"], null],
    [
        "a torrent with an error",
        { status: "error", error: "Disk full" },
        "Disk full - Error",
        ["Pause", "Resume", "Remove"],
        "45",
    ],
    [
        "a torrent with an unknown status",
        { status: "checking" as "queued" },
        "- Checking",
        ["Pause", "Resume", "Remove"],
        "45",
    ],
])("shows details and actions for %s", async (_, given, details, buttons, bar) => {
    await renderPage([torrent("Show", given)])
    const row = within(screen.getByRole("list"))
    expect(row.getByRole("listitem").textContent?.replaceAll(/\s+/g, " ")).toContain(details)
    expect(row.getAllByRole("button").map((button) => button.getAttribute("aria-label"))).toEqual([null, ...buttons])
    expect(row.queryByRole("progressbar")?.getAttribute("aria-valuenow") ?? null).toBe(bar)
})

test("a click on the name opens the folder of the torrent's content", async () => {
    const names = ["ep01.mkv", "Show", "Show.S01"]
    await renderPage(names.map((name) => torrent(name)))
    for (const name of names) click(name)
    await waitFor(() => expect(sentActions().map(({ dir }) => dir)).toEqual(["/dl", "/dl/Show", "/dl"]))
})

test.each([
    ["Pause", "downloading", "pause"],
    ["Resume", "paused", "resume"],
    ["End", "seeding", "pause"],
] as const)('"%s" on a %s torrent sends the command "%s"', async (name, status, action) => {
    await renderPage([torrent("A", { status })])
    click(name)
    await waitFor(() => expect(sentActions()).toEqual([{ action, hash: "A", dir: "/dl/A" }]))
})

test("removing a torrent and stopping all seeding need a confirmation", async () => {
    const seeding = { status: "seeding" } as const
    await renderPage([torrent("A", seeding), torrent("B"), torrent("C", seeding)])
    fireEvent.click(screen.getAllByRole("button", { name: "Remove" })[1] as HTMLElement)
    server.replies[LIST] = [torrent("A", seeding), torrent("C", seeding)]
    click("Confirm")
    await waitFor(() => expect(screen.queryByRole("button", { name: "B" })).toBeNull())
    click("Stop seeding")
    await screen.findByText("Stop seeding all torrents")
    click("Confirm")
    await waitFor(() =>
        expect(sentActions()).toEqual([
            { action: "remove", hash: "B", dir: "/dl/B" },
            { action: "pause", hash: "A", dir: "/dl/A" },
            { action: "pause", hash: "C", dir: "/dl/C" },
        ]),
    )
})

test("stops polling after a failed request until the user retries", async () => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    await renderPage([torrent("Show")])
    const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))
    const polls = () => server.events.filter((event) => event === LIST).length
    server.refused.add(LIST)
    await pass(2000)
    screen.getByText("Failed to connect")
    const before = polls()
    await pass(10_000)
    expect(polls()).toBe(before)

    server.refused.clear()
    click("Retry")
    screen.getByText("Failed to connect")
    await pass(5000)
    expect(polls()).toBeGreaterThan(before + 2)
    screen.getByRole("button", { name: "Show" })
})

test("filters qBittorrent's torrents by category, and shows the previous list until the new one has loaded", async () => {
    await renderPage([torrent("Old")], "qbittorrent")
    expect(screen.getByRole("link", { name: "Embedded client" }).getAttribute("href")).toBe("/qbittorrent")
    const request = "GET /torrent-client/list?category=t%26v&sort=name"
    server.replies["GET /torrent-client/list?category=t%26v&sort=newest"] = [torrent("Old")]
    server.replies["GET /torrent-client/list?category=t%26v&sort=oldest"] = [torrent("Old")]
    server.replies[request] = [torrent("New")]
    click("Category")
    fireEvent.change(screen.getByPlaceholderText("Filter by category"), { target: { value: "t&v" } })
    click("Ok")
    await screen.findByRole("button", { name: "Category: t&v" })
    click("Newest")
    click("Oldest")
    screen.getByRole("button", { name: "Old" })
    await screen.findByRole("button", { name: "New" })
    screen.getByRole("button", { name: "Name (A-Z)" })
})

test("shows an empty state without torrents", async () => {
    await renderPage([])
    screen.getByText("Nothing to see")
    expect(screen.queryByRole("button", { name: "Stop seeding" })).toBeNull()
})
