/*
 * Tests the scan dialog and the palette command against a fake server. The tests share one app
 * store with the component, set its atoms to arrange a case, and then check the request bodies and
 * events that the server recorded.
 */
import { QueryClientProvider } from "@tanstack/react-query"
import { act, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider as StoreProvider } from "jotai"
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { LibraryScannerModal } from "./library-scanner-modal"
import { libraryScannerModalOpenAtom, libraryScanningAtom } from "./library-scanner-modal-state"

const server = createFakeServer()
const SCAN = "POST /library/scan"

const getSentOptions = () => server.getBodies(SCAN)

// The dialog's code loads lazily. Load it in advance, so that the tests don't have to wait for it.
beforeAll(() => import("./scan-options-dialog"))

// The modal is rendered closed, with a library path and one anime in the collection, so each test
// starts where scanning is possible.
beforeEach(() => {
    appStore.set(serverStatusAtom, { settings: { library: { libraryPath: "/anime" } } })
    appStore.set(anilistAnimeMediaListAtom, [{ id: 21 }])
    render(
        <StoreProvider store={appStore}>
            <QueryClientProvider client={queryClient}>
                <LibraryScannerModal />
            </QueryClientProvider>
        </StoreProvider>,
    )
})

// The store outlives the rendered component, so an open dialog or changed settings would carry
// over into the next test.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(libraryScannerModalOpenAtom, false)
})

/**
 * Waits for the dialog, because its lazily loaded content may not appear in the same render.
 */
function openDialog() {
    act(() => appStore.set(libraryScannerModalOpenAtom, true))
    return screen.findByRole("dialog")
}

/**
 * A function, because the switch must be looked up again after the dialog has been reopened.
 */
const collectionOnly = () => screen.getByRole<HTMLButtonElement>("switch", { name: "My AniList Collection only" })

test("closes the dialog when a scan starts, and refreshes the explorer's files when the scan ends", async () => {
    await openDialog()
    await userEvent.click(screen.getByRole("switch", { name: "Skip locked files" }))
    await userEvent.click(collectionOnly())
    // The matching method can be chosen only while the collection switch is off. Turning it on
    // again removes the radio buttons.
    await userEvent.click(screen.getByRole("radio", { name: "Use AniList API" }))
    expect(screen.getByText("Slower for large libraries")).toBeDefined()
    await userEvent.click(collectionOnly())
    expect(screen.queryByRole("radio")).toBeNull()

    // Records each change of the atom, so [true, false] proves one start and one end, which a
    // check of the final value would miss.
    const scanning: boolean[] = []
    const stop = appStore.sub(libraryScanningAtom, () => scanning.push(appStore.get(libraryScanningAtom)))
    await userEvent.click(screen.getByRole("button", { name: "Scan" }))
    expect(screen.queryByRole("dialog")).toBeNull()
    await waitFor(() => expect(scanning).toEqual([true, false]))
    stop()
    // Both choices reach the request: locked files are no longer skipped, and the offline database
    // stays off although its radio buttons are hidden again. The collection switch is back on, so
    // enhanced is false.
    expect(getSentOptions()).toEqual([
        { enhanced: false, skipLockedFiles: false, skipIgnoredFiles: true, enhanceWithOfflineDatabase: false },
    ])
    // Leaves out the first event and fixes the order of the others: the message comes before the
    // refresh.
    expect(server.events.slice(1)).toEqual(["success: Library scanned", "POST /library/explorer/file-tree/refresh"])
})

test("matches files against all anime if the user has no collection, and can't scan without a library", async () => {
    await openDialog()
    // Emptied while the dialog is open, to show that the switch reacts at once and that the scan
    // uses enhanced matching without a click on it.
    act(() => appStore.set(anilistAnimeMediaListAtom, []))
    expect(collectionOnly().disabled).toBe(true)
    expect(screen.getByText("Enhanced matching method")).toBeDefined()
    await userEvent.click(screen.getByRole("button", { name: "Scan" }))
    await waitFor(() => expect(getSentOptions()).toMatchObject([{ enhanced: true }]))

    act(() => {
        appStore.set(anilistAnimeMediaListAtom, [{ id: 21 }])
        appStore.set(serverStatusAtom, { settings: { library: { libraryPath: "" } } })
    })
    await openDialog()
    // With a collection again, the switch is back on, so the empty list had not changed the user's
    // choice for good.
    expect(collectionOnly().getAttribute("aria-checked")).toBe("true")
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "Scan" }).disabled).toBe(true)
})

test("the command palette starts a scan without the dialog, but only on the home page", async () => {
    const group = appStore.get(tovCommandInjectablesAtom).get("scanner-controls")
    // Only the pathname is filled in, hence the cast to the full context type.
    const on = (pathname: string) => ({ ctx: { router: { pathname } } as TovCommandContextValue })
    expect([group?.shouldShow?.(on("/")), group?.shouldShow?.(on("/manga"))]).toEqual([true, false])

    // The command is run on fake time. Advancing it by 600 ms fires the timers due by then and
    // lets promises settle in between, without a real wait.
    vi.useFakeTimers()
    group?.items[0]?.onSelect(on("/"))
    await act(() => vi.advanceTimersByTimeAsync(600))
    // No switch was touched, so these are the default options: locked and ignored files are
    // skipped, and the offline database is on.
    expect(getSentOptions()).toEqual([
        { enhanced: false, skipLockedFiles: true, skipIgnoredFiles: true, enhanceWithOfflineDatabase: true },
    ])
})
