/*
 * Tests the start of a changelog tour in a rendered component, and then plays the real tours step
 * by step. Fake timers replace the waiting, and a push that changes the address through the
 * history API replaces the router. The component, the controls made here and the assertions meet
 * in the app store: a test sets the server status, the component starts the tour, and the test
 * moves it and reads the tour state. The version that has been seen is read from localStorage.
 */
import { act, render } from "@testing-library/react"
import type { Atom } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { ChangelogTourStart } from "../../places"
import { seenChangelogAtom } from "../changelog-tour-due"
import { createTourControls } from "../tour-controls"
import { tourStateAtom } from "../tour-state"
// Load this in advance, so that the tests don't wait for it.
import "./changelog-tour-start"

/**
 * Vitest moves vi.mock above the imports, so the push that its factory uses has to be hoisted as
 * well.
 */
const { push } = vi.hoisted(() => ({ push: (path: string) => history.pushState(null, "", path) }))
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({ push }) }))

const { next, prev, stop } = createTourControls(push)
const readTour = () => appStore.get(tourStateAtom)
const seenVersion = () => localStorage.getItem("tov-seen-changelog")

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(console, "log").mockReturnValue()
    // This is the smallest width at which a tour starts; the case with 767 below covers the other
    // side of the limit.
    vi.stubGlobal("innerWidth", 768)
})

afterEach(() => {
    // Stopping comes first, because it runs the tour's end callback, which logs and stores the
    // seen version. The console is still silenced at this point, and the storage is cleared
    // afterwards, so nothing carries over to the next test.
    stop()
    appStore.set(serverStatusAtom, undefined)
    appStore.set(settingsSelectedTabAtom, "tovarin")
    localStorage.clear()
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

async function open(status: ServerStatus) {
    appStore.set(serverStatusAtom, status)
    const page = render(<ChangelogTourStart />)
    // Lets effects and pending promises settle without using up any of the delay before the start.
    await wait(0)
    return page
}

test("after one second, starts the tour that the server requests, and only once", async () => {
    await open({ showChangelogTour: "3.8.0" })
    await wait(600)
    // Neither another page nor a new status delays the tour.
    push("/entry")
    appStore.set(serverStatusAtom, { showChangelogTour: "3.8.0" })
    // 600 + 399 = 999 ms have now passed since the page was opened, one short of the delay. Had
    // the new page or status restarted the timer, the tour wouldn't be active after the next
    // millisecond.
    await wait(399)
    expect(readTour().active).toBe(false)
    await wait(1)
    expect(readTour()).toMatchObject({ active: true, tourId: "3.8.0" })
    // The version counts as seen when the tour ends, not when it starts.
    expect(seenVersion()).toBeNull()

    stop()
    expect(seenVersion()).toBe('"3.8.0"')
    await wait(5000)
    expect(readTour().active).toBe(false)
})

test.each<{ what: string; status?: ServerStatus; width?: number; seen?: string }>([
    { what: "the server requests none", status: { showChangelogTour: "" } },
    { what: "the version has none", status: { showChangelogTour: "3.8" } },
    { what: "the server is in offline mode", status: { showChangelogTour: "3.8.0", isOffline: true } },
    { what: "it has been seen", seen: "3.8.0" },
    { what: "the window is narrow", width: 767 },
])("doesn't start a tour when $what", async ({ status = { showChangelogTour: "3.8.0" }, width = 768, seen }) => {
    vi.stubGlobal("innerWidth", width)
    if (seen) appStore.set(seenChangelogAtom, seen)
    await open(status)
    await wait(5000)
    expect(readTour().active).toBe(false)
    expect(seenVersion()).toBe(seen ? JSON.stringify(seen) : null)
})

test.each<{ version: string; about: string; opened: Atom<unknown>; values: unknown[] }>([
    { version: "3.5.0", about: "scanner", opened: libraryScannerModalOpenAtom, values: [false, true, false] },
    { version: "3.7.0", about: "palette", opened: tovCommandOpenAtom, values: [false, true, false] },
    { version: "3.10.0", about: "settings", opened: settingsSelectedTabAtom, values: ["tovarin", "torrent"] },
])("the tour of $version opens the $about for the steps that explain it", async ({ version, opened, values }) => {
    // The library path is needed for the tour of 3.5.0: without it, the step that opens the
    // scanner is skipped and the value never becomes true.
    await open({ showChangelogTour: version, settings: { library: { libraryPath: "/anime" } } })
    await wait(1000)
    const seen: unknown[] = []
    while (readTour().active) {
        await wait(10_000)
        const value = appStore.get(opened)
        // Records changes only, so the expected values don't depend on how many steps leave the
        // atom as it is.
        if (value !== seen.at(-1)) seen.push(value)
        next()
        // Lets the end of the tour reach the store before the loop checks whether it is still
        // active.
        await wait(0)
    }
    expect(seen).toEqual(values)
})

// The gaps in the lists are steps that are skipped here: index 2 of 3.5.0 needs a library, and the
// others need the desktop bridge. Index 1 of 3.5.0 needs a library too, but doesn't ask to be
// skipped, so it appears.
test.each([
    { version: "3.5.0", shown: [0, 1, 3, 4, 5, 6, 7] },
    { version: "3.7.0", shown: [0, 1, 2, 3, 4] },
    { version: "3.8.0", shown: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13] },
    { version: "3.9.0", shown: [0, 2, 3, 4] },
    { version: "3.10.0", shown: [0, 1, 2, 3, 4, 6] },
])(
    "in a browser, the tour of $version can be followed forwards and backwards, even if its targets are missing",
    async ({ version, shown }) => {
        await open({ showChangelogTour: version })
        await wait(1000)
        const seen = async (move: () => void) => {
            const indices: number[] = []
            for (const _ of shown) {
                // Longer than the search for a missing target lasts, so the step has settled
                // before its index is read.
                await wait(10_000)
                indices.push(readTour().currentIndex)
                move()
            }
            return indices
        }
        const end = shown.length - 1
        // At the last step, next would end the tour, so the condition holds it there. The way back
        // therefore begins with the same index.
        expect((await seen(() => readTour().currentIndex < (shown[end] ?? 0) && next())).join()).toBe(shown.join())
        // The last call of prev happens at the first step, where it must neither move nor end the
        // tour.
        expect((await seen(prev)).join()).toBe(shown.toReversed().join())
        expect(readTour().active).toBe(true)
    },
)
