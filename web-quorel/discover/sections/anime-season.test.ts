import { expect, test } from "vitest"
import { getPreviousSeason, getSeason } from "./anime-season"

test.each([
    ["January 1", new Date(2026, 0, 1), ["WINTER", 2026], ["FALL", 2025]],
    ["March 31", new Date(2026, 2, 31, 23, 59), ["WINTER", 2026], ["FALL", 2025]],
    ["May 31", new Date(2026, 4, 31), ["SPRING", 2026], ["WINTER", 2026]],
    ["December 31", new Date(2026, 11, 31), ["FALL", 2026], ["SUMMER", 2026]],
])("finds the current and previous season on %s", (_, date, current, previous) => {
    expect(Object.values(getSeason(date))).toEqual(current)
    expect(Object.values(getPreviousSeason(date))).toEqual(previous)
})
