import { addDays, format, getUnixTime, subDays } from "date-fns"
import { Fragment, useState } from "react"
import { useAnilistListRecentAiringAnime } from "@/core/api/anilist"
import { useToday } from "@/ui/dates/use-today"
import { joinRequests } from "@/ui/feedback/join-requests"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Separator } from "@/ui/layout/separator"
import { filterAirings } from "../airings"
import { type AiringDay, groupAiringsByDay } from "./airing-days"
import { AiringRow } from "./airing-row"

/** Upcoming airings, grouped by day. */
export function DiscoverAiringSchedule() {
    const today = useToday()
    const [openedOn] = useState(today)
    const window = {
        perPage: 50,
        airingAt_greater: getUnixTime(subDays(openedOn, 2)),
        airingAt_lesser: getUnixTime(addDays(openedOn, 14)),
        notYetAired: true,
        sort: ["TIME"],
    }
    const first = useAnilistListRecentAiringAnime({ page: 1, ...window })
    const second = useAnilistListRecentAiringAnime({ page: 2, ...window })

    return (
        <RequestContent
            request={joinRequests([first, second], second.isLoading ? undefined : first.data)}
            placeholder={<LoadingSpinner />}
            title="The schedule could not be loaded"
        >
            {(page) =>
                !!page?.Page?.airingSchedules?.length && (
                    <Days days={groupAiringsByDay([...filterAirings(page), ...filterAirings(second.data)], today)} />
                )
            }
        </RequestContent>
    )
}

function Days({ days }: { days: AiringDay[] }) {
    return (
        <div data-discover-airing-schedule-container className="space-y-section">
            <h2 className="text-center font-semibold text-2xl">Airing Schedule</h2>
            {days.map((day, index) => (
                <Fragment key={day.date.getTime()}>
                    {day.airings.length > 0 && <DayBlock day={day} />}
                    {day.airings.length > 0 && !!days[index + 1]?.airings.length && <Separator />}
                </Fragment>
            ))}
        </div>
    )
}

function DayBlock({ day: { date, isToday, airings } }: { day: AiringDay }) {
    return (
        <section className="space-y-stack">
            <h3 className="font-semibold text-lg">
                {format(date, "EEEE, PP")}
                {isToday && <span className="ml-2 font-normal text-muted">Today</span>}
            </h3>
            <div className="grid grid-cols-1 gap-x-6 gap-y-4 md:grid-cols-2 lg:grid-cols-3 xl:grid-cols-4">
                {airings.map((airing) => (
                    <AiringRow key={airing.id} airing={airing} />
                ))}
            </div>
        </section>
    )
}
