/*
 * Combines the given airings with list data, settings and today's date from shared state. Airings
 * are filtered and grouped by local day first, and the month's days are then built from the
 * groups.
 */
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { ScheduleItem } from "@/core/records/library-collection"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { dayText } from "@/ui/dates/date-texts"
import { useToday } from "@/ui/dates/use-today"
import { buildCalendarDays, groupByLocalDay, keepListStatuses, type ReleaseCalendarDay } from "./calendar-days"
import { releaseCalendarParamsAtom } from "./release-calendar-settings"

/**
 * Returns the days of a month's calendar, each with its airings. If `isFiltered` is true, only airings with the selected
 * list statuses are included.
 */
export function useCalendarDays(
    month: Date,
    items: ScheduleItem[] | null | undefined,
    isFiltered: boolean,
): ReleaseCalendarDay[] {
    const listData = useAtomValue(anilistListDataByMediaIdAtom)
    const { listStatuses } = useAtomValue(releaseCalendarParamsAtom)
    const weekStartsOn = useAtomValue(calendarWeekStartsOnAtom)
    // A string compares by value, so the memo below holds until the day changes, even if the
    // `Date` object is a new one.
    const today = dayText(useToday())

    // Kept apart from building the days, so that changing the month or week start doesn't filter
    // and group again.
    const eventsByDay = useMemo(
        () =>
            groupByLocalDay(
                isFiltered ? keepListStatuses(items ?? [], listData, listStatuses) : (items ?? []),
                listData,
            ),
        [items, isFiltered, listData, listStatuses],
    )
    return useMemo(
        () => buildCalendarDays({ month, weekStartsOn, today, eventsByDay }),
        [month, weekStartsOn, today, eventsByDay],
    )
}
