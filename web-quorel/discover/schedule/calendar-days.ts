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

type ListDataByMediaId = { [mediaId: string]: EntryListData }

type DatedItem = ScheduleItem & { dateTime: string }

export function keepListStatuses(
    items: ScheduleItem[],
    listData: ListDataByMediaId,
    statuses: ListStatus[],
): ScheduleItem[] {
    return items.filter(({ mediaId }) => {
        const status = listData[String(mediaId)]?.status
        return !!status && statuses.includes(status)
    })
}

/** The airings of each day, in their order, by the date text of the day on which they air here. */
export function groupByLocalDay(items: ScheduleItem[]): Map<string, DatedItem[]> {
    const days = new Map<string, DatedItem[]>()
    for (const item of items.filter(hasDate).sort(byTimeAndEpisode)) {
        const date = dayText(new Date(item.dateTime))
        const day = days.get(date)
        if (day) day.push(item)
        else days.set(date, [item])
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

interface CalendarMonth {
    /** Any moment of it. */
    month: Date
    /** 1 for Monday, 0 for Sunday. */
    weekStartsOn: 0 | 1
    /** Date text. */
    today: string
    airings: Map<string, DatedItem[]>
    listData: ListDataByMediaId
}

/** The days of all weeks that the month touches. */
export function buildCalendarDays({
    month,
    weekStartsOn,
    today,
    airings,
    listData,
}: CalendarMonth): ReleaseCalendarDay[] {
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
            events: airings.get(date)?.map((item) => toEvent(item, listData[String(item.mediaId)])) ?? [],
        }
    })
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
