import { expect, it } from "vitest"
import { compareValues } from "./row-order"

it.each([
    [
        "numbers in texts by their size",
        ["Chapter 10", "chapter 9", "Chapter 1"],
        ["Chapter 1", "chapter 9", "Chapter 10"],
    ],
    ["numbers, missing ones first", [10, null, 9, 2.5], [null, 2.5, 9, 10]],
    ["dates", [new Date(3), new Date(1)], [new Date(1), new Date(3)]],
    ["flags", [true, false], [false, true]],
])("orders %s", (_, values: unknown[], ordered) => {
    expect(values.toSorted(compareValues)).toEqual(ordered)
})
