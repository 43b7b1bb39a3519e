/*
 * Checks that a step rounds to hundredths and stops at the limits, which are 0.25 and 2 for the
 * menu but 0.2 and 8 for shortcuts.
 */
import { expect, test } from "vitest"
import { SPEED_STEP, stepSpeed, stepSpeedByKey } from "./playback-speed"

test.each([
    [1, SPEED_STEP, 1.05],
    [1.97, SPEED_STEP, 2],
    [0.27, -SPEED_STEP, 0.25],
])("changes a speed of %d by %d to %d", (rate, step, next) => {
    expect(stepSpeed(rate, step)).toBe(next)
})

test.each([
    [1.1, 0.1, 1.2],
    [7.95, 0.1, 8],
    [0.25, -0.1, 0.2],
])("a keyboard shortcut changes a speed of %d by %d to %d", (rate, step, next) => {
    expect(stepSpeedByKey(rate, step)).toBe(next)
})
