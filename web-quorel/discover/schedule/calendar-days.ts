import { eachDayOfInterval, endOfMonth, endOfWeek, format, isSameMonth, startOfMonth, startOfWeek } from "date-fns"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { ScheduleItem } from "@/core/records/library-collection"
import type { EntryListData, ListStatus } from "@/core/records/list-entry"
import { dayText } from "@/ui/dates/date-texts"

/** An airing as shown in the calendar. */
export interface ReleaseCalendarEvent {
    id: string
    name: string
    /** Local time of day, such as "19:30". */
    time: string
    datetime: string
    href: string
    image?: string
    episode: number
    /** Always false for movies. */
    isSeasonFinale: boolean
    isMovie: boolean
    isWatched: boolean
}

export interface ReleaseCalendarDay {
    /** Local date, such as "2024-03-05". */
    date: string
    isCurrentMonth: boolean
    isToday: boolean
    events: ReleaseCalendarEvent[]
}

/** Status and progress of the anime in the user's lists. Undefined until the lists have loaded. */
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

/** Returns the airings of each day, sorted by time. The keys are local dates, such as "2024-03-05". */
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
    /** Any time in the month. */
    month: Date
    /** 1 for Monday, 0 for Sunday. */
    weekStartsOn: 0 | 1
    /** Local date, such as "2024-03-05". */
    today: string
    eventsByDay: Map<string, ReleaseCalendarEvent[]>
}

const NO_EVENTS: ReleaseCalendarEvent[] = []

/** Returns the days of all weeks that overlap with the month. */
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
