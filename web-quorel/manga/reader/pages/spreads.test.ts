/*
 * Builds chapters from lists of page widths and checks which page indexes `arrangeSpreads` groups
 * together. The result is an object keyed by the spread's position, so most cases compare only its
 * values, in order.
 */
import { expect, test } from "vitest"
import { arrangeSpreads } from "./spreads"

const chapter = (widths: number[]) => ({
    pages: widths.map((_, index) => ({ index, url: `${index}.png` })),
    pageDimensions: Object.fromEntries(widths.map((width, index) => [index, { width, height: 1500 }])),
})
const equal = (count: number) => Array<number>(count).fill(1000)

// With the widths 1040, 1000, 1060, 1000 and 1000, the most common one is 1000, so pages up to
// 1050 can be paired. Page 0 gets a partner, but page 2 stands alone. Widths of zero can't set
// such a limit, so a fixed one applies.
test.each<[what: string, widths: number[], offset: number, spreads: number[][]]>([
    ["an odd page at the end", equal(7), 0, [[0, 1], [2, 3], [4, 5], [6]]],
    ["one page before the first pair", equal(7), 1, [[0], [1, 2], [3, 4], [5, 6]]],
    ["several pages before the first pair", equal(7), 3, [[0], [1], [2], [3, 4], [5, 6]]],
    [
        "a wide page, which leaves the page before it without a pair",
        [1000, 1000, 1000, 2000, 1000, 1000],
        0,
        [[0, 1], [2], [3], [4, 5]],
    ],
    ["pages that are slightly wider than the others", [1040, 1000, 1060, 1000, 1000], 0, [[0, 1], [2], [3, 4]]],
    ["widths of zero", [0, 0, 0], 0, [[0, 1], [2]]],
])("pairs pages with %s", (_, widths, offset, spreads) => {
    expect(Object.values(arrangeSpreads(chapter(widths), { mode: "double-page", offset }))).toEqual(spreads)
})

test("shows pages individually in single-page mode and if no sizes are known", () => {
    const alone = { 0: [0], 1: [1], 2: [2] }
    expect(arrangeSpreads(chapter(equal(3)), { mode: "paged", offset: 0 })).toEqual(alone)
    const unmeasured = { ...chapter(equal(3)), pageDimensions: {} }
    expect(arrangeSpreads(unmeasured, { mode: "double-page", offset: 0 })).toEqual(alone)
})
