import { expect, it } from "vitest"
import { compareValues } from "./row-order"

it.each([
    [
        "numbers in strings by their value",
        ["Chapter 10", "chapter 9", "Chapter 1"],
        ["Chapter 1", "chapter 9", "Chapter 10"],
    ],
    ["numbers, with null first", [10, null, 9, 2.5], [null, 2.5, 9, 10]],
    ["dates", [new Date(3), new Date(1)], [new Date(1), new Date(3)]],
    ["booleans", [true, false], [false, true]],
])("sorts %s", (_, values: unknown[], ordered) => {
    expect(values.toSorted(compareValues)).toEqual(ordered)
})
