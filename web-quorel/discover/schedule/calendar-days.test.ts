import { afterEach, expect, test, vi } from "vitest"
import type { ScheduleItem } from "@/core/records/library-collection"
import { buildCalendarDays, groupByLocalDay, keepListStatuses } from "./calendar-days"

afterEach(() => {
    vi.unstubAllEnvs()
})

interface Calendar {
    weekStartsOn?: 0 | 1
    items?: ScheduleItem[]
    listData?: Parameters<typeof keepListStatuses>[1]
    today?: string
}

function daysOf(month: string, { weekStartsOn = 1, items = [], listData = {}, today = "" }: Calendar = {}) {
    const eventsByDay = groupByLocalDay(items, listData)
    return buildCalendarDays({ month: new Date(`${month}-15T12:00:00`), weekStartsOn, today, eventsByDay })
}

test.each([
    // A February that spans exactly four weeks, and a long month that spans six.
    { month: "2021-02", weekStartsOn: 1, count: 28, first: "2021-02-01", last: "2021-02-28" },
    { month: "2021-02", weekStartsOn: 0, count: 35, first: "2021-01-31", last: "2021-03-06" },
    { month: "2024-12", weekStartsOn: 1, count: 42, first: "2024-11-25", last: "2025-01-05" },
    // Daylight saving time starts or ends in these months.
    { month: "2026-03", weekStartsOn: 0, count: 35, first: "2026-03-01", last: "2026-04-04" },
    { month: "2026-11", weekStartsOn: 0, count: 35, first: "2026-11-01", last: "2026-12-05" },
] as const)("the calendar of $month shows $count different days if weeks start on day $weekStartsOn", (expected) => {
    for (const zone of ["UTC", "Asia/Kolkata", "America/New_York"]) {
        vi.stubEnv("TZ", zone)
        const dates = daysOf(expected.month, { weekStartsOn: expected.weekStartsOn }).map(({ date }) => date)
        expect([new Set(dates).size, dates.length]).toEqual([expected.count, expected.count])
        expect([dates[0], dates.at(-1)]).toEqual([expected.first, expected.last])
    }
})

test.each([
    ["Asia/Kolkata", "2026-03-09", "05:00"],
    ["UTC", "2026-03-08", "23:30"],
    ["America/New_York", "2026-03-08", "19:30"],
])("in %s, shows an airing on its local day", (zone, date, time) => {
    vi.stubEnv("TZ", zone)
    const days = daysOf("2026-03", { items: [{ mediaId: 7, dateTime: "2026-03-08T23:30:00Z" }], today: date })
    const [day, ...others] = days.filter(({ events }) => events.length > 0)
    expect(others).toEqual([])
    expect(day).toMatchObject({ date, isToday: true, isCurrentMonth: true, events: [{ time, href: "/entry?id=7" }] })
})

test("sorts the airings of a day by time, then by episode", () => {
    const items = [
        { title: "late", dateTime: "2026-05-04T14:00:00Z" },
        { title: "second", dateTime: "2026-05-04T09:00:00Z", episodeNumber: 2 },
        { title: "first", dateTime: "2026-05-04T09:00:00Z", episodeNumber: 0 },
        { title: "also first", dateTime: "2026-05-04T09:00:00Z", episodeNumber: 1 },
        { title: "undated" },
        { title: "broken", dateTime: "soon" },
    ]
    const events = daysOf("2026-05", { items }).flatMap((day) => day.events)
    expect(events.map(({ name }) => name)).toEqual(["first", "also first", "second", "late"])
})

test.each([
    ["an episode that the user has watched", { episodeNumber: 4 }, 4, { isWatched: true, episode: 4 }],
    ["an episode that the user hasn't watched", { episodeNumber: 5 }, 4, { isWatched: false }],
    ["a watched episode 0", { episodeNumber: 0 }, 1, { isWatched: true, episode: 1 }],
    ["an unwatched episode 0", { episodeNumber: 0 }, 0, { isWatched: false }],
    ["an episode without a number", {}, 12, { isWatched: false, episode: 1 }],
    ["a season finale", { isSeasonFinale: true }, 0, { isSeasonFinale: true }],
    ["a movie, which has no season finale", { isSeasonFinale: true, isMovie: true }, 0, { isSeasonFinale: false }],
])("creates the event for %s", (_, item, progress, event) => {
    const items = [{ mediaId: 7, dateTime: "2026-05-04T09:00:00Z", ...item }]
    const days = daysOf("2026-05", { items, listData: { 7: { progress } } })
    expect(days.flatMap(({ events }) => events)).toMatchObject([event])
})

test("keeps only media with the selected list statuses", () => {
    const items = [1, 2, 3, 4].map((mediaId) => ({ mediaId }))
    const listData = { 1: { status: "CURRENT" }, 2: { status: "DROPPED" }, 3: {} } as const
    expect(keepListStatuses(items, listData, ["CURRENT", "PLANNING"])).toEqual([{ mediaId: 1 }])
    expect(keepListStatuses(items, listData, [])).toEqual([])
})
