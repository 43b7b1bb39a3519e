import { expect, test } from "vitest"
import { clampVolumeBoost, formatVolumeBoostLabel, stepVolumeBoost } from "./volume-boost"

test.each([
    [0.5, 1, "Off"],
    [1.234, 1.23, "123%"],
    [1.75, 1.75, "175%"],
    [4, 3, "300%"],
    [Number.NaN, 1, "Off"],
])("limits a boost of %d to %d and labels it %s", (factor, clamped, label) => {
    expect(clampVolumeBoost(factor)).toBe(clamped)
    expect(formatVolumeBoostLabel(clampVolumeBoost(factor))).toBe(label)
})

test("changes the boost in steps, within its limits", () => {
    expect([stepVolumeBoost(1.5, 1), stepVolumeBoost(1.5, -1), stepVolumeBoost(1, -1)]).toEqual([1.75, 1.25, 1])
})
