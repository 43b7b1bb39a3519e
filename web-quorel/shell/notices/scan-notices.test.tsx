import { act, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "@/local-files/library-scanner-modal-state"
import { LibraryWatcherNotice } from "./library-watcher-notice"
import { ScanProgressBar } from "./scan-progress-bar"

const server = createFakeServer()
const shownText = () => document.body.textContent

beforeEach(() => {
    vi.spyOn(console, "log").mockReturnValue()
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(libraryScanningAtom, false)
})

function Library() {
    useGetLibraryCollection()
    return <LibraryWatcherNotice />
}

/** Renders the notice on a page that has loaded the library. */
async function openNotice() {
    vi.useFakeTimers()
    const notice = renderWithServerEvents(<Library />)
    await act(() => vi.advanceTimersByTimeAsync(10))
    server.events = []
    return notice
}

test("shows the progress of this page's scan, starting from 0 each time", async () => {
    const { push } = renderWithServerEvents(<ScanProgressBar />)
    await push("scan-progress", 30)
    expect(shownText()).toBe("")

    act(() => appStore.set(libraryScanningAtom, true))
    expect(shownText()).toBe("0% - Scanning...")
    await push("scan-progress", 40)
    await push("scan-status", "Matching files...")
    expect(shownText()).toBe("40% - Matching files...")
    expect(screen.getByRole("progressbar").getAttribute("aria-valuenow")).toBe("40")

    act(() => appStore.set(libraryScanningAtom, false))
    expect(shownText()).toBe("")
    act(() => appStore.set(libraryScanningAtom, true))
    expect(shownText()).toBe("0% - Scanning...")
})

test("reports a library change until a scan starts or the user closes the notice", async () => {
    const { push } = renderWithServerEvents(<LibraryWatcherNotice />)
    await push("library-watcher-file-added", "")
    expect(shownText()).toBe("")

    await push("library-watcher-file-removed", "/anime/1.mkv")
    await userEvent.click(await screen.findByRole("button", { name: "Scan your library" }))
    expect(appStore.get(libraryScannerModalOpenAtom)).toBe(true)
    expect(shownText()).toContain("A change has been detected")
    await push("scan-progress", 0)
    expect(shownText()).toBe("")

    await push("library-watcher-file-added", "/anime/1.mkv")
    await userEvent.click(await screen.findByRole("button", { name: "Close" }))
    expect(shownText()).toBe("")

    act(() => appStore.set(serverStatusAtom, { settings: { library: { autoScan: true } } }))
    await push("library-watcher-file-added", "/anime/1.mkv")
    expect(shownText()).toBe("")
})

test("shows a scan that this page didn't start until shortly after its end, then reloads the library", async () => {
    const { push } = await openNotice()
    await push("scan-progress", 0)
    expect(shownText()).toBe("")
    await push("scan-progress", 100)
    expect(shownText()).toBe("100% Refreshing your library...")
    await act(() => vi.advanceTimersByTimeAsync(1990))
    expect(shownText()).not.toBe("")
    expect(server.events).toEqual([])
    await act(() => vi.advanceTimersByTimeAsync(20))
    expect(shownText()).toBe("")
    expect(server.events).toEqual(["GET /library/collection"])
})

test("hides a scan after three minutes without events, and reloads the library", async () => {
    const { push } = await openNotice()
    for (const _ of [1, 2]) {
        await push("scan-progress", 40)
        await act(() => vi.advanceTimersByTimeAsync(179_000))
        expect(shownText()).toBe("40% Refreshing your library...")
    }
    await act(() => vi.advanceTimersByTimeAsync(1100))
    expect(shownText()).toBe("")
    expect(server.events).toEqual(["GET /library/collection"])
})

test("hides a scan when the connection is lost, because the server may have restarted", async () => {
    appStore.set(websocketConnectedAtom, true)
    const { push } = await openNotice()
    await push("scan-progress", 40)
    act(() => appStore.set(websocketConnectedAtom, false))
    expect(shownText()).toBe("")
})

test("reports the end of an automatic scan", async () => {
    const { push } = await openNotice()
    await push("scan-progress", 60)
    await push("auto-scan-completed")
    expect(shownText()).toBe("")
    expect(server.events).toEqual(["success: Library scanned"])
})

test("doesn't show this page's own scan", async () => {
    const { push } = await openNotice()
    await push("scan-progress", 60)
    act(() => appStore.set(libraryScanningAtom, true))
    expect(shownText()).toBe("")
    await push("scan-progress", 100)
    act(() => appStore.set(libraryScanningAtom, false))
    expect(shownText()).toBe("")
})
