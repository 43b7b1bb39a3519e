/*
 * Moves a pointer around a card of fixed size and reads the custom properties that the effect
 * writes to its arc layer. Timers are fake because the arc is updated in an animation frame, not
 * in the event handler.
 */
import { fireEvent, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { GlowingEffect } from "./glowing-effect"

beforeEach(() => {
    vi.useFakeTimers()
    // The box is centred at (200, 150), and its inactive radius is 0.5 * 100 * 0.7 = 35 pixels.
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(100, 100, 200, 100))
})

afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
})

function renderGlow(props = {}) {
    const { container } = render(<GlowingEffect disabled={false} {...props} />)
    // The first child is the static border, the second the layer with the arc.
    const layer = container.children[1] as HTMLElement
    const pointAt = (clientX: number, clientY: number) => {
        fireEvent.pointerMove(document.body, { clientX, clientY })
        vi.advanceTimersToNextFrame()
        return { active: layer.style.getPropertyValue("--active"), start: layer.style.getPropertyValue("--start") }
    }
    return { layer, pointAt }
}

// At x = 234 the pointer is 34 pixels from the centre, at 236 it is 36. The outer limit is
// exclusive: with a proximity of 64, the distance must be below 100 + 64, so 163 counts and 164
// doesn't.
test.each([
    ["inside the inactive zone", {}, [234, 150], "0"],
    ["outside the inactive zone", {}, [236, 150], "1"],
    ["on the edge", {}, [300, 150], "0"],
    ["outside the card, but within the proximity", { proximity: 64 }, [363, 150], "1"],
    ["beyond the proximity", { proximity: 64 }, [364, 150], "0"],
    ["over a disabled effect", { disabled: true }, [290, 150], "0"],
])("sets the arc's visibility for a pointer %s", (_, props, [x = 0, y = 0], active) => {
    expect(renderGlow(props).pointAt(x, y).active).toBe(active)
})

// The second target is computed as 225 degrees. Coming from -45, the turn is shortened from 270 to
// -90, which ends at -135.
test("turns the arc the short way between the upper left and the lower left", () => {
    const { pointAt } = renderGlow({ proximity: 100 })
    const aboveLeft = () => Number(pointAt(120, 70).start)
    const belowLeft = () => Number(pointAt(120, 230).start)
    expect(aboveLeft()).toBeCloseTo(-45)
    expect(belowLeft()).toBeCloseTo(-135)
    expect(aboveLeft()).toBeCloseTo(-45)
})
