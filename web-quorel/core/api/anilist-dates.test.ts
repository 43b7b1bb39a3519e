import { afterEach, expect, test, vi } from "vitest"
import { anilistDateToLocalDate, anilistDateToText, localDateToAnilistDate } from "./anilist-dates"

afterEach(() => vi.unstubAllEnvs())

test.each(["Asia/Tokyo", "UTC", "America/Los_Angeles"])(
    "converting a date to a string and back keeps its day in the time zone %s",
    (timeZone) => {
        vi.stubEnv("TZ", timeZone)
        const date = { year: 2024, month: 3, day: 5 }
        const text = anilistDateToText(date)
        expect(text).toBe("2024-03-05T00:00:00.000Z")
        expect(localDateToAnilistDate(anilistDateToLocalDate(text ?? ""))).toEqual(date)
    },
)

test("fills in a missing day, a missing month only if a default is given, and never a missing year", () => {
    expect(anilistDateToText({ year: 2024, month: 3 })).toBe("2024-03-01T00:00:00.000Z")
    expect(anilistDateToText({ year: 2024, month: null })).toBeUndefined()
    expect(anilistDateToText({ year: 2024, month: null }, 1)).toBe("2024-01-01T00:00:00.000Z")
    expect(anilistDateToText({ month: 3, day: 5 }, 1)).toBeUndefined()
    expect(anilistDateToLocalDate("soon").getTime()).toBeNaN()
})
