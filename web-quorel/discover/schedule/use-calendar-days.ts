import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { useGetAnimeCollectionSchedule } from "@/core/api/anime-collection"
import type { ScheduleItem } from "@/core/records/library-collection"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { dayText } from "@/ui/dates/date-texts"
import { buildCalendarDays, groupByLocalDay, keepListStatuses, type ReleaseCalendarDay } from "./calendar-days"
import { releaseCalendarParamsAtom } from "./release-calendar-settings"

/** The days of a month with the given airings, or else with those of the user's own lists. */
export function useCalendarDays(month: Date, items: ScheduleItem[] | undefined): ReleaseCalendarDay[] {
    const { data: schedule } = useGetAnimeCollectionSchedule({ enabled: !items })
    const listData = useAtomValue(anilistListDataByMediaIdAtom)
    const { listStatuses } = useAtomValue(releaseCalendarParamsAtom)
    const weekStartsOn = useAtomValue(calendarWeekStartsOnAtom)
    const today = dayText(new Date())

    const eventsByDay = useMemo(
        () => groupByLocalDay(items ?? keepListStatuses(schedule ?? [], listData, listStatuses), listData),
        [items, schedule, listData, listStatuses],
    )
    return useMemo(
        () => buildCalendarDays({ month, weekStartsOn, today, eventsByDay }),
        [month, weekStartsOn, today, eventsByDay],
    )
}
