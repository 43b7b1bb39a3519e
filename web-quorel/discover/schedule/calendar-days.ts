import { eachDayOfInterval, endOfMonth, endOfWeek, format, isSameMonth, startOfMonth, startOfWeek } from "date-fns"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { ScheduleItem } from "@/core/records/library-collection"
import type { EntryListData, ListStatus } from "@/core/records/list-entry"
import { dayText } from "@/ui/dates/date-texts"

/** One airing, as a day shows it. */
export interface ReleaseCalendarEvent {
    id: string
    name: string
    /** Time of day, here. */
    time: string
    datetime: string
    href: string
    image?: string
    episode: number
    /** Never of a movie. */
    isSeasonFinale: boolean
    isMovie: boolean
    isWatched: boolean
}

export interface ReleaseCalendarDay {
    /** "2024-03-05" */
    date: string
    isCurrentMonth: boolean
    isToday: boolean
    events: ReleaseCalendarEvent[]
}

/** Absent before the lists are there: until then, nothing is known to be on them, or watched. */
type ListDataByMediaId = { [mediaId: string]: EntryListData } | undefined

type DatedItem = ScheduleItem & { dateTime: string }

export function keepListStatuses(
    items: ScheduleItem[],
    listData: ListDataByMediaId,
    statuses: ListStatus[],
): ScheduleItem[] {
    return items.filter(({ mediaId }) => {
        const status = listData?.[String(mediaId)]?.status
        return !!status && statuses.includes(status)
    })
}

/** What airs on each day, in its order, by the date text of the day on which it airs here. */
export function groupByLocalDay(
    items: ScheduleItem[],
    listData: ListDataByMediaId,
): Map<string, ReleaseCalendarEvent[]> {
    const days = new Map<string, ReleaseCalendarEvent[]>()
    for (const item of items.filter(hasDate).sort(byTimeAndEpisode)) {
        const date = dayText(new Date(item.dateTime))
        const event = toEvent(item, listData?.[String(item.mediaId)])
        const day = days.get(date)
        if (day) day.push(event)
        else days.set(date, [event])
    }
    return days
}

function hasDate(item: ScheduleItem): item is DatedItem {
    return !!item.dateTime && !Number.isNaN(Date.parse(item.dateTime))
}

function byTimeAndEpisode(one: DatedItem, other: DatedItem): number {
    if (one.dateTime !== other.dateTime) return one.dateTime < other.dateTime ? -1 : 1
    return shownEpisode(one) - shownEpisode(other)
}

function toEvent(item: DatedItem, listEntry: EntryListData | undefined): ReleaseCalendarEvent {
    const { mediaId, dateTime, episodeNumber } = item
    const progress = listEntry?.progress ?? 0
    return {
        id: `${mediaId}-${episodeNumber}-${dateTime}`,
        name: item.title ?? "",
        time: format(new Date(dateTime), "HH:mm"),
        datetime: dateTime,
        href: getEntryAddress("anime", mediaId),
        image: item.image ?? undefined,
        episode: shownEpisode(item),
        isSeasonFinale: !!item.isSeasonFinale && !item.isMovie,
        isMovie: !!item.isMovie,
        isWatched: progress > 0 && typeof episodeNumber === "number" && progress >= episodeNumber,
    }
}

function shownEpisode({ episodeNumber }: ScheduleItem): number {
    return episodeNumber || 1
}

interface CalendarMonth {
    /** Any moment of it. */
    month: Date
    /** 1 for Monday, 0 for Sunday. */
    weekStartsOn: 0 | 1
    /** Date text. */
    today: string
    eventsByDay: Map<string, ReleaseCalendarEvent[]>
}

const NO_EVENTS: ReleaseCalendarEvent[] = []

/** The days of all weeks that the month touches. */
export function buildCalendarDays({ month, weekStartsOn, today, eventsByDay }: CalendarMonth): ReleaseCalendarDay[] {
    const days = eachDayOfInterval({
        start: startOfWeek(startOfMonth(month), { weekStartsOn }),
        end: endOfWeek(endOfMonth(month), { weekStartsOn }),
    })
    return days.map((day) => {
        const date = dayText(day)
        return {
            date,
            isCurrentMonth: isSameMonth(day, month),
            isToday: date === today,
            events: eventsByDay.get(date) ?? NO_EVENTS,
        }
    })
}
