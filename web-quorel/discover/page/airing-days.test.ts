import { getUnixTime } from "date-fns"
import { expect, test } from "vitest"
import { describeAiring, groupAiringsByDay } from "./airing-days"

const NOW = new Date(2026, 2, 7, 18)
const airing = (id: number, ...when: [day: number, hour: number, minute?: number, second?: number]) => {
    const [day, hour, minute = 0, second = 0] = when
    return { id, episode: id, airingAt: getUnixTime(new Date(2026, 2, day, hour, minute, second)) }
}

test("groups airings by local day, from yesterday to 13 days from today, and sorts them by minute", () => {
    const days = groupAiringsByDay(
        [
            airing(1, 8, 9, 30, 50),
            airing(2, 8, 9, 30, 10),
            airing(3, 8, 0, 30),
            airing(4, 20, 23, 59),
            airing(5, 21, 0),
            airing(6, 6, 0),
            { id: 7 },
        ],
        NOW,
    )
    expect(days).toHaveLength(15)
    expect(days.findIndex(({ isToday }) => isToday)).toBe(1)
    const filled = days.filter(({ airings }) => airings.length > 0)
    expect(filled.map(({ date, airings }) => [date.getDate(), airings.map(({ id }) => id)])).toEqual([
        [6, [6]],
        [8, [3, 1, 2]],
        [20, [4]],
    ])
})

test("describes an airing by its episode and time", () => {
    expect(describeAiring(airing(5, 8, 0, 5))).toBe("Ep 5 airing at 12:05 AM")
    expect(describeAiring({ airingAt: airing(1, 8, 21, 30).airingAt })).toBe("Ep 1 airing at 9:30 PM")
})
