import { addDays, format, fromUnixTime, isSameDay, startOfDay } from "date-fns"
import type { AnilistAiringSchedule } from "@/core/records/anilist-page"

const FIRST_DAY = -1
const LAST_DAY = 13

export interface AiringDay {
    date: Date
    isToday: boolean
    airings: AnilistAiringSchedule[]
}

/** Returns the days from yesterday to 13 days from today, each with the airings on that day in local time. */
export function groupAiringsByDay(airings: AnilistAiringSchedule[], now: Date): AiringDay[] {
    const today = startOfDay(now)
    const inOrder = airings
        .filter(({ airingAt }) => airingAt)
        // Airings in the same minute keep the server's order.
        .sort((a, b) => toMinute(a) - toMinute(b))
    return Array.from({ length: LAST_DAY - FIRST_DAY + 1 }, (_, index) => {
        const date = addDays(today, FIRST_DAY + index)
        return {
            date,
            isToday: index === -FIRST_DAY,
            airings: inOrder.filter(({ airingAt }) => isSameDay(fromUnixTime(airingAt ?? 0), date)),
        }
    })
}

const toMinute = ({ airingAt }: AnilistAiringSchedule) => Math.floor((airingAt ?? 0) / 60)

export function describeAiring({ episode, airingAt }: AnilistAiringSchedule): string {
    return `Ep ${episode ?? 1} airing at ${format(fromUnixTime(airingAt ?? 0), "h:mm a")}`
}
