import { useMemo, useState } from "react"
import { useAnilistListRecentAiringAnime } from "@/core/api/anilist"
import type { HomeItem } from "@/core/records/home-item"
import { ReleaseCalendar } from "@/discover/schedule/release-calendar"
import { joinRequests } from "@/ui/feedback/join-requests"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { toScheduleItem, weekOfAirings } from "./airing-schedule"

/** A calendar of episodes, either of anime in the user's lists or of any anime. */
export function HomeScheduleCalendar({ item: { options } }: { item: HomeItem }) {
    return (
        <PageWrapper className="px-gutter py-4">
            {options?.type === "global" ? <HomeGlobalScheduleCalendar /> : <ReleaseCalendar />}
        </PageWrapper>
    )
}

/** Shows the airings from two weeks before to two weeks after the first render. */
function HomeGlobalScheduleCalendar() {
    const [now] = useState(() => new Date())
    const weekBeforeLast = useWeekOfAirings(now, -14, 100)
    const lastWeek = useWeekOfAirings(now, -7, 200)
    const thisWeek = useWeekOfAirings(now, 0, 100)
    const nextWeek = useWeekOfAirings(now, 7, 100)
    const items = useMemo(
        () => [weekBeforeLast.items, lastWeek.items, thisWeek.items, nextWeek.items].flat(),
        [weekBeforeLast.items, lastWeek.items, thisWeek.items, nextWeek.items],
    )
    const requests = [weekBeforeLast, lastWeek, thisWeek, nextWeek].flatMap(({ pages }) => pages)
    // Don't show any airings until all weeks are loaded, because a missing week would look like one without airings.
    const isComplete = requests.every(({ data }) => data !== undefined)
    return <ReleaseCalendar airings={joinRequests(requests, isComplete ? items : undefined)} />
}

/** Requests two pages, because a week can have more airings than fit on one. */
function useWeekOfAirings(now: Date, daysFromNow: number, perPage: number) {
    const week = weekOfAirings(now, daysFromNow)
    const first = useAnilistListRecentAiringAnime({ page: 1, perPage, ...week })
    const second = useAnilistListRecentAiringAnime({ page: 2, perPage, ...week })
    const items = useMemo(
        () =>
            [first.data, second.data].flatMap(
                (page) =>
                    page?.Page?.airingSchedules?.flatMap((airing) => (airing && toScheduleItem(airing)) ?? []) ?? [],
            ),
        [first.data, second.data],
    )
    return { pages: [first, second], items }
}
