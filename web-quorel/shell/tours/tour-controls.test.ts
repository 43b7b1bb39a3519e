/*
 * Tests the controls that move a tour from step to step, without rendering anything. The controls
 * write to the tour state in the app store, and the tests read it back through a helper that shows
 * either the index or the phase of a running transition. With fake timers, a test can stop in the
 * middle of a transition, which passes through navigating, preparing and seeking before it is idle
 * again.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { createTourControls } from "./tour-controls"
import { INITIAL_TOUR_STATE, type TourStep, tourStateAtom } from "./tour-state"

/**
 * Changes the address at once, as the controls compare it with a step's route.
 */
const openPage = vi.fn((path: string) => history.pushState(null, "", path))
const { start, next, prev, goTo, stop } = createTourControls(openPage)
const onEnd = vi.fn()

beforeEach(() => {
    vi.useFakeTimers()
    // Steps with the route "/" thus start on their own page.
    history.replaceState(null, "", "/")
})

afterEach(() => {
    // A tour that is still running reports its end here, so the mocks are cleared after this.
    stop()
    vi.useRealTimers()
    vi.clearAllMocks()
    document.body.innerHTML = ""
})

/**
 * The async variant also lets pending promises run, so even a wait of 0 completes a transition
 * that has nothing to wait for.
 */
const wait = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds)

async function begin(...steps: Partial<TourStep>[]) {
    start(
        steps.map((step, index) => ({ id: `${index}`, content: "", ...step })),
        "3.8.0",
        onEnd,
    )
    await wait()
}

/** Returns the index of the displayed step, the status of the transition, or "ended". */
function shown(): number | string {
    const { active, status, currentIndex } = appStore.get(tourStateAtom)
    if (!active) return "ended"
    return status === "idle" ? currentIndex : status
}

test("moves forwards and backwards, and ends after the last step", async () => {
    // The state must already be reset when the end callback runs.
    onEnd.mockImplementationOnce(() => expect(appStore.get(tourStateAtom)).toBe(INITIAL_TOUR_STATE))
    await begin({}, { id: "same" }, { id: "same", disableBack: true })
    const seen = [shown()]
    // The first prev has nowhere to go, and an unknown id changes nothing. The id "same" occurs
    // twice and leads to the first, index 1. At index 2, disableBack blocks prev, and the last
    // next ends the tour.
    for (const move of [prev, next, prev, () => goTo("unknown"), () => goTo("same"), next, prev, next]) {
        move()
        await wait()
        seen.push(shown())
    }
    expect(seen).toEqual([0, 0, 1, 0, 0, 1, 2, 2, "ended"])
    expect(onEnd).toHaveBeenCalledOnce()
})

test("opens the step's page, prepares the step, and waits for its target", async () => {
    const prepare = vi.fn(async () => {})
    await begin({ route: "/" }, { route: "/settings", prepare, target: "#late" })
    // The first step's route is already the current page.
    expect(openPage).not.toHaveBeenCalled()

    next()
    expect(shown()).toBe("navigating")
    expect(openPage).toHaveBeenCalledExactlyOnceWith("/settings")
    await wait(150)
    expect(shown()).toBe("preparing")
    await wait(100)
    expect(shown()).toBe("seeking")
    document.body.innerHTML = "<p></p>"
    await wait()
    expect(shown()).toBe("seeking")
    // The element exists before it matches, so the search has to notice changed attributes as well
    // as added elements.
    document.querySelector("p")?.setAttribute("id", "late")
    await wait()
    expect(shown()).toBe(1)
})

test("gives up on a missing target, and doesn't wait for it again", async () => {
    await begin({ target: "#missing", waitForTargetMs: 500 }, { target: "#missing" })
    await wait(499)
    expect(shown()).toBe("seeking")
    await wait(1)
    expect(shown()).toBe(0)
    next()
    // Without waitForTargetMs, the search lasts 3000 ms; the first step gave up after its own 500.
    await wait(2999)
    expect(shown()).toBe("seeking")
    await wait(1)
    prev()
    // No time passes here, so the first step appears without a second search for its target.
    await wait()
    expect(shown()).toBe(0)
})

const failing: Partial<TourStep>[] = [
    { condition: () => false, conditionFailBehavior: "skip" },
    { target: "#missing", targetNotFoundBehavior: "skip" },
    {
        condition: () => {
            throw new Error("no answer")
        },
    },
    { prepare: () => Promise.reject(new Error("broken")) },
]

test("skips steps that can't be shown, in both directions", async () => {
    const log = vi.spyOn(console, "error").mockReturnValue()
    await begin({}, ...failing, {})
    next()
    // Long enough for the one search among the failing steps, which takes 3000 ms.
    await wait(4000)
    expect(shown()).toBe(5)
    prev()
    await wait(4000)
    expect(shown()).toBe(0)
    expect(log).toHaveBeenCalledWith("[Tour] Step transition failed:", new Error("broken"))

    await begin(...failing)
    await wait(4000)
    expect(shown()).toBe("ended")
    // The first tour was still active when this one replaced it, and being replaced doesn't count
    // as an end.
    expect(onEnd).toHaveBeenCalledOnce()
    log.mockRestore()
})

test("shows a step without its target if its condition fails", async () => {
    const prepare = vi.fn(async () => {})
    await begin({ condition: () => false, prepare, route: "/settings", target: "#missing" })
    // Covers the 150 ms of navigating and the 100 ms of preparing, and leaves no time for a
    // search.
    await wait(250)
    expect(shown()).toBe(0)
    expect(prepare).toHaveBeenCalledOnce()
    expect(appStore.get(tourStateAtom).steps[0]?.target).toBeUndefined()
})

test("interrupted transitions affect neither the end of a tour nor the next tour", async () => {
    const prepare = vi.fn(async () => {})
    await begin({ route: "/settings", prepare })
    // The transition is still navigating, so the preparation must not run later.
    stop()
    await wait(1000)
    expect(appStore.get(tourStateAtom)).toBe(INITIAL_TOUR_STATE)
    expect(prepare).not.toHaveBeenCalled()

    await begin({ target: "#missing" }, {})
    // Replaces a tour that is still seeking. Its search would give up within the 4000 ms below and
    // must not move the new tour.
    await begin({}, {}, {})
    next()
    await wait(4000)
    expect(shown()).toBe(1)
    expect(onEnd).toHaveBeenCalledOnce()
})

test("doesn't start a tour without steps", async () => {
    await begin()
    expect(shown()).toBe("ended")
})
