/*
 * Checks `visibilityAtWidth` on both sides of each limit and before measurement.
 */
import { expect, it } from "vitest"
import { visibilityAtWidth } from "./width-rules"

it("hides columns in a narrow grid, and uses only the last of several rules for the same column", () => {
    const rules = [
        { below: 1000, hide: ["number", "date"] },
        { below: 600, hide: ["date"] },
    ]
    expect(visibilityAtWidth(rules, 1100)).toEqual({ number: true, date: true })
    // 900 is below 1000, which hides `number`. For `date` the later rule counts, and 900 is not
    // below 600.
    expect(visibilityAtWidth(rules, 900)).toEqual({ number: false, date: true })
    expect(visibilityAtWidth(rules, 500)).toEqual({ number: false, date: false })
    // The width is 0 until the grid has been measured.
    expect(visibilityAtWidth(rules, 0)).toEqual({ number: true, date: true })
})
