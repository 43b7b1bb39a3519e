import { act, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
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

test("the user's own scan shows how far it is, each from the start", async () => {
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

test("a change in the library is told until a scan begins or the user closes the notice", async () => {
    const { push } = renderWithServerEvents(<LibraryWatcherNotice />)
    await push("library-watcher-file-added", "")
    expect(shownText()).toBe("")

    await push("library-watcher-file-removed", "/anime/1.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Scan your library" }))
    expect(appStore.get(libraryScannerModalOpenAtom)).toBe(true)
    expect(shownText()).toContain("A change has been detected")
    await push("scan-progress", 0)
    expect(shownText()).toBe("")

    await push("library-watcher-file-added", "/anime/1.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    expect(shownText()).toBe("")

    act(() => appStore.set(serverStatusAtom, { settings: { library: { autoScan: true } } }))
    await push("library-watcher-file-added", "/anime/1.mkv")
    expect(shownText()).toBe("")
})

test("a scan that the server starts by itself is shown until shortly after its end", async () => {
    vi.useFakeTimers()
    const { push } = renderWithServerEvents(<LibraryWatcherNotice />)
    await push("scan-progress", 50)
    expect(shownText()).toBe("")
    await push("scan-progress", 0)
    await push("auto-scan-started")
    expect(shownText()).toBe("")
    await push("scan-progress", 100)
    expect(shownText()).toBe("100% Refreshing your library...")
    await act(() => vi.advanceTimersByTimeAsync(1990))
    expect(shownText()).not.toBe("")
    await act(() => vi.advanceTimersByTimeAsync(20))
    expect(shownText()).toBe("")

    await push("scan-progress", 60)
    expect(shownText()).toBe("60% Refreshing your library...")
    await push("auto-scan-completed")
    expect(shownText()).toBe("")
    expect(server.events).toEqual(["success: Library scanned"])
})
