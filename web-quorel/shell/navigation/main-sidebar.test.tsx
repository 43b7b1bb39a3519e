/*
 * Renders the expanded main sidebar with an in-memory router and a fake websocket, and checks
 * which links appear. `show` stores a server status before rendering; after that, the tests change
 * the store or push socket messages inside `act` and read the links from the DOM again. The last
 * table checks the decoding of plugin icons without rendering.
 */
import { QueryClientProvider } from "@tanstack/react-query"
import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, fireEvent, render, screen } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import type { ServerStatus } from "@/core/records/server-status"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { AppSidebarProvider } from "@/ui/layout/app-sidebar-context"
import { MainSidebar } from "./main-sidebar"
import { readIconMarkup } from "./plugin-icon"

let socket: FakeWebSocket

// A new socket per test keeps messages from reaching the listeners of an earlier test's sidebar.
beforeEach(() => {
    socket = new FakeWebSocket("ws://server")
    vi.spyOn(console, "info").mockReturnValue()
})

async function show(status: ServerStatus, address = "/") {
    // The store is shared by the tests in this file, so the status is replaced as a whole before
    // rendering, and nothing remains of the previous test's settings.
    appStore.set(serverStatusAtom, status)
    const component = () => (
        <AppSidebarProvider>
            <MainSidebar isCollapsed={false} />
        </AppSidebarProvider>
    )
    // The address needs no route of its own. It supplies the path that the sidebar compares with
    // its entries.
    const history = createMemoryHistory({ initialEntries: [address] })
    const router = createRouter({ routeTree: createRootRoute({ component, notFoundComponent: () => null }), history })
    // The asynchronous `act` lets the router finish its initial loading, so callers must await
    // `show` before they query the links.
    await act(async () =>
        render(
            <QueryClientProvider client={queryClient}>
                <WebsocketContext value={socket.asSocket()}>
                    <RouterProvider router={router} />
                </WebsocketContext>
            </QueryClientProvider>,
        ),
    )
}

/**
 * The text includes a badge's number. Entries that run an action, such as "Refresh AniList", must
 * not be links, or the exact comparisons below would fail.
 */
const links = () => screen.getAllByRole("link").map((link) => link.textContent)
/**
 * Pages that don't depend on the settings, in display order. The optional pages used below come
 * after them, so the expected lists can simply be appended.
 */
const ALWAYS = ["Home", "Schedule", "My lists", "Discover", "Search"]

// The statuses leave out settings on purpose: without a `torrentProvider`, the third row still
// expects "Auto Downloader", because a missing provider counts as available.
test.each<[string, ServerStatus, string[]]>([
    ["no torrents", { settings: { library: { torrentProvider: "none", libraryPath: "/a" } } }, ["Scan summaries"]],
    ["no library", { settings: { library: { torrentProvider: "x", libraryPath: "" } } }, ["Torrent list"]],
    [
        "no torrent client",
        { settings: { library: { libraryPath: "/a" }, torrent: { defaultTorrentClient: "none" } } },
        ["Scan summaries", "Auto Downloader"],
    ],
    [
        "only a debrid service",
        { settings: { library: { torrentProvider: "none" } }, debridSettings: { enabled: true, provider: "torbox" } },
        ["Debrid"],
    ],
])("with %s, lists only the pages that can be used", async (_, status, names) => {
    await show(status)
    expect(links()).toEqual([...ALWAYS, ...names])
})

test("counts torrents only if the setting is on", async () => {
    const torrent = { defaultTorrentClient: "tovarin", showActiveTorrentCount: true }
    await show({ settings: { torrent } }, "/torrent-list")
    act(() => socket.push({ type: "active-torrent-count-updated", payload: { downloading: 2, paused: 1, seeding: 4 } }))
    const link = screen.getByRole("link", { name: /Torrent list/ })
    // The 4 seeding torrents are part of the name, and the final 3 is the badge: 2 downloading
    // plus 1 paused.
    expect(link.textContent).toBe("Torrent list (4 seeding)3")
    expect(link.getAttribute("href")).toBe("/torrent-client")
    expect(link.dataset.current).toBe("true")

    // No new message is sent here, so the counts received earlier must be hidden by the setting
    // alone.
    act(() => appStore.set(serverStatusAtom, { settings: { torrent: { ...torrent, showActiveTorrentCount: false } } }))
    expect(screen.getByRole("link", { name: /Torrent list/ }).textContent).toBe("Torrent list")
})

test('moves unpinned pages into the "More" group', async () => {
    await show({ themeSettings: { unpinnedMenuItems: ["schedule"] } })
    expect(links()).not.toContain("Schedule")
    fireEvent.click(screen.getByRole("button", { name: "More" }))
    expect(links()).toContain("Schedule")
})

test("shows one entry per plugin, and removes it when the plugin is unloaded", async () => {
    const send = (extensionId: string, label: string) =>
        act(() => {
            const payload = { label, icon: "<svg></svg>" }
            socket.push({ type: "plugin", payload: { type: "webview:sidebar", extensionId, payload } })
        })
    await show({ settings: { library: { torrentProvider: "none" } } }, "/webview?id=b")
    // Plugin "b" reports twice, and its second label must replace the first instead of adding an
    // entry. "First" is expected ahead of "Second" although "b" was the first to report.
    send("b", "Old name")
    send("a", "First")
    send("b", "Second")
    expect(links()).toEqual([...ALWAYS, "First", "Second"])
    const link = screen.getByRole("link", { name: "Second" })
    expect(link.dataset.current).toBe("true")
    expect(link.getAttribute("href")).toBe("/webview?id=b")

    act(() => socket.push({ type: "plugin-unloaded", payload: "b" }))
    expect(links()).toEqual([...ALWAYS, "First"])
})

// "é" takes two bytes in UTF-8, so the base64 rows would fail if each byte became a character. The
// "!" in the last row isn't valid base64, which makes `atob` throw and the trimmed text come back.
test.each([
    [" <svg>é</svg> ", "<svg>é</svg>"],
    ["data:image/svg+xml;base64,PHN2Zz7DqTwvc3ZnPg==", "<svg>é</svg>"],
    ["PHN2Zz7DqTwvc3ZnPg==", "<svg>é</svg>"],
    [" neither! ", "neither!"],
])("reads the icon %j", (icon, markup) => {
    expect(readIconMarkup(icon)).toBe(markup)
})
