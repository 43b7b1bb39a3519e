import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { stepByWheel } from "./carousel-wheel"

beforeEach(() => {
    vi.useFakeTimers()
})

afterEach(() => {
    vi.useRealTimers()
})

function stripWith(orientation: "horizontal" | "vertical") {
    const strip = document.createElement("div")
    const steps: string[] = []
    const stop = stepByWheel(strip, orientation, (direction) => steps.push(direction))
    const turn = (init: WheelEventInit) => {
        const event = new WheelEvent("wheel", { cancelable: true, ...init })
        // happy-dom ignores modifier keys in the `WheelEvent` constructor.
        Object.defineProperty(event, "altKey", { value: init.altKey ?? false })
        strip.dispatchEvent(event)
        return event.defaultPrevented
    }
    return { steps, stop, turn }
}

test.each([
    ["horizontal", { deltaX: 50, deltaY: 10 }, "next"],
    ["horizontal", { deltaX: -50 }, "previous"],
    ["horizontal", { deltaY: 100 }, "page"],
    ["horizontal", { deltaY: 100, altKey: true }, "next"],
    ["horizontal", { deltaX: 2 }, "swallowed"],
    ["vertical", { deltaY: -100 }, "previous"],
    ["vertical", { deltaX: 100, deltaY: 10 }, "page"],
    ["vertical", { deltaY: 100, altKey: true }, "page"],
] as const)("in a %s carousel, the wheel event %j leads to: %s", (orientation, wheel, outcome) => {
    const { steps, turn } = stripWith(orientation)
    const isTaken = turn(wheel)
    expect(isTaken ? (steps[0] ?? "swallowed") : "page").toBe(outcome)
})

test("steps at most once every 80 ms, but immediately when the direction reverses", () => {
    const { steps, stop, turn } = stripWith("horizontal")
    for (const deltaX of [20, 30, 40]) expect(turn({ deltaX })).toBe(true)
    expect(steps).toEqual(["next"])

    turn({ deltaX: -20 })
    expect(steps).toEqual(["next", "previous"])

    vi.advanceTimersByTime(79)
    turn({ deltaX: -20 })
    expect(steps).toHaveLength(2)
    vi.advanceTimersByTime(1)
    turn({ deltaX: -20 })
    expect(steps).toEqual(["next", "previous", "previous"])

    stop()
    expect(turn({ deltaX: 50 })).toBe(false)
})
