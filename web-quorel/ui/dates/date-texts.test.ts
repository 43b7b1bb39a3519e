import { expect, it } from "vitest"
import { dayText, rangeFormValue, rangeText, selectableYears } from "./date-texts"

const late = new Date(2025, 4, 1, 23, 30)
const early = new Date(2025, 4, 22, 0, 30)

it("formats the local day, regardless of the time", () => {
    expect([late, early, undefined].map(dayText)).toEqual(["2025-05-01", "2025-05-22", ""])
})

it.each([
    [{ from: late, to: early }, "05/01/2025 - 05/22/2025", "2025-05-01,2025-05-22"],
    [{ from: early }, "May 22nd, 2025", "2025-05-22"],
    [{ to: early }, "", ""],
    [undefined, "", ""],
])("formats the range %o", (range, shown, sent) => {
    expect(rangeText(range)).toBe(shown)
    expect(rangeFormValue(range)).toBe(sent)
})

it("lists the years from 1800 until 100 years from now, latest first", () => {
    const years = selectableYears(2025)
    expect([years.length, years[0], years.at(-1)]).toEqual([326, 2125, 1800])
})
