import { addMonths } from "date-fns"
import { memo, useState } from "react"
import { useGetAnimeCollection } from "@/core/api/anilist"
import { useGetAnimeCollectionSchedule } from "@/core/api/anime-collection"
import { useIsMobile } from "@/core/browser/window-width"
import type { ScheduleItem } from "@/core/records/library-collection"
import { joinRequests } from "@/ui/feedback/join-requests"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent, type ShownRequest } from "@/ui/feedback/request-content"
import { ReleaseCalendarGrid } from "./release-calendar-grid"
import { ReleaseCalendarHeader } from "./release-calendar-header"
import { ReleaseCalendarMobileList } from "./release-calendar-mobile-list"
import { useCalendarDays } from "./use-calendar-days"

interface ReleaseCalendarProps {
    /** Airings to show, without filters. By default, the calendar shows the schedule of the user's lists. */
    airings?: ShownRequest<ScheduleItem[]>
}

/**
 * A month of airings. Memoized, because the schedule page can re-render every second while the server searches for
 * torrents.
 */
export const ReleaseCalendar = memo(function ReleaseCalendar({ airings }: ReleaseCalendarProps) {
    const [month, setMonth] = useState(() => new Date())
    const ownSchedule = useOwnSchedule(!airings)
    const request = airings ?? ownSchedule
    const days = useCalendarDays(month, request.data, !airings)
    const { isMobile } = useIsMobile()
    const body = isMobile ? <ReleaseCalendarMobileList days={days} /> : <ReleaseCalendarGrid days={days} />
    return (
        <div data-schedule-calendar>
            <ReleaseCalendarHeader
                month={month}
                hasStatusFilter={!airings}
                onStep={(months) => setMonth((shown) => addMonths(shown, months))}
            />
            <div data-schedule-calendar-body>
                <RequestContent
                    request={request}
                    // Show a spinner instead of the mobile list, because an empty list would suggest that nothing airs.
                    placeholder={isMobile ? <LoadingSpinner /> : body}
                    title="The schedule could not be loaded"
                >
                    {() => body}
                </RequestContent>
            </div>
        </div>
    )
})

/** Provides the schedule once the user's lists have loaded, because they determine which airings are shown. */
function useOwnSchedule(enabled: boolean): ShownRequest<ScheduleItem[]> {
    const schedule = useGetAnimeCollectionSchedule({ enabled })
    const lists = useGetAnimeCollection({ enabled, refetchOnMount: false })
    return joinRequests([schedule, lists], lists.data === undefined ? undefined : schedule.data)
}
