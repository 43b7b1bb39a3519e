import { useMemo, useState } from "react"
import { useAnilistListRecentAiringAnime } from "@/core/api/anilist"
import type { HomeItem } from "@/core/records/home-item"
import type { ScheduleItem } from "@/core/records/library-collection"
import { ReleaseCalendar } from "@/discover/schedule/release-calendar"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { toScheduleItem, weekOfAirings } from "./airing-schedule"

/** A calendar of the user's own anime, or of all that airs. */
export function HomeScheduleCalendar({ item: { options } }: { item: HomeItem }) {
    return (
        <PageWrapper className="px-gutter py-4">
            {options?.type === "global" ? <HomeGlobalScheduleCalendar /> : <ReleaseCalendar />}
        </PageWrapper>
    )
}

/** From two weeks ago to two weeks ahead of the moment when it is first drawn. */
function HomeGlobalScheduleCalendar() {
    const [now] = useState(() => new Date())
    const lastWeekButOne = useWeekOfAirings(now, -14, 100)
    const lastWeek = useWeekOfAirings(now, -7, 200)
    const thisWeek = useWeekOfAirings(now, 0, 100)
    const nextWeek = useWeekOfAirings(now, 7, 100)
    const items = useMemo(
        () => [lastWeekButOne, lastWeek, thisWeek, nextWeek].flat(),
        [lastWeekButOne, lastWeek, thisWeek, nextWeek],
    )
    return <ReleaseCalendar items={items} />
}

/** A week has more airings than AniList sends at once. */
function useWeekOfAirings(now: Date, daysFromNow: number, perPage: number): ScheduleItem[] {
    const week = weekOfAirings(now, daysFromNow)
    const { data: first } = useAnilistListRecentAiringAnime({ page: 1, perPage, ...week })
    const { data: second } = useAnilistListRecentAiringAnime({ page: 2, perPage, ...week })
    return useMemo(
        () =>
            [first, second].flatMap(
                (page) =>
                    page?.Page?.airingSchedules?.flatMap((airing) => (airing && toScheduleItem(airing)) ?? []) ?? [],
            ),
        [first, second],
    )
}
