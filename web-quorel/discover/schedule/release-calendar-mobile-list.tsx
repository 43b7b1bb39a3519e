/*
 * Shows the month as a vertical list of days with a card for each airing. Days are first reduced
 * to those worth listing, then those before today are cut off until the user asks for them with a
 * button. What remains goes to a paged list, which gets a key and an estimated height for each
 * day. If nothing remains, a note takes the list's place.
 */
import type { ComponentProps } from "react"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { cn } from "@/ui/foundation/class-names"
import { countOf } from "@/ui/foundation/count-of"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { PageList } from "@/ui/layout/page-list"
import type { ReleaseCalendarDay } from "./calendar-days"
import { dayNumber, formatDay } from "./calendar-texts"
import { ReleaseCalendarEventCard } from "./release-calendar-event-card"

const dateOf = ({ date }: ReleaseCalendarDay) => date
/**
 * Estimate in pixels: 72 for the header and spacing and 80 for each card. Three airings give 312.
 * An empty day counts as one card because it shows a note, which gives 152. Adjust this when the
 * layout of a day or card changes.
 */
const usualHeightOf = ({ events }: ReleaseCalendarDay) => 72 + Math.max(events.length, 1) * 80

/**
 * Lists the days that have airings. If `days` includes today, today is listed as well, and earlier days are initially
 * hidden.
 */
export function ReleaseCalendarMobileList({ days }: { days: ReleaseCalendarDay[] }) {
    // Tied to the first date, which differs from month to month, so that expanding the earlier
    // days in one month doesn't carry over to the next.
    const [showsEarlier, setShowsEarlier] = useResettingState(days[0]?.date, false)
    // Keeps today even without airings, because the search below needs it as the boundary between
    // earlier and later days.
    const listed = days.filter(({ events, isToday }) => events.length > 0 || isToday)
    // Today's index equals the number of listed days before it. If the 1st, 3rd, 5th and 8th are
    // listed and today is the 5th, the index is 2, and the list starts at the 5th. Without today,
    // findIndex returns -1, which would make slice keep just the last day, so it is raised to 0.
    const earlierCount = showsEarlier
        ? 0
        : Math.max(
              listed.findIndex(({ isToday }) => isToday),
              0,
          )
    const shown = listed.slice(earlierCount)
    return (
        <div data-schedule-calendar-mobile-list>
            {earlierCount > 0 && (
                <Button intent="gray-subtle" className="mb-6 w-full" onClick={() => setShowsEarlier(true)}>
                    {countOf(earlierCount, "earlier day")}
                </Button>
            )}
            {shown.length > 0 ? (
                <div data-schedule-calendar-mobile-list-days>
                    <PageList items={shown} keyOf={dateOf} usualRowHeight={usualHeightOf}>
                        {(day) => <ReleaseCalendarMobileDay day={day} />}
                    </PageList>
                </div>
            ) : (
                <Notice>No scheduled episodes for this month</Notice>
            )}
        </div>
    )
}

/**
 * The note for an empty day can speak of today, because the filter in the list lets no other empty
 * day through.
 */
function ReleaseCalendarMobileDay({ day: { date, events, isToday } }: { day: ReleaseCalendarDay }) {
    return (
        <section data-schedule-calendar-mobile-list-day-item className="space-y-2 pb-6">
            <div data-schedule-calendar-mobile-list-day-item-header className="flex items-center gap-3">
                <span
                    data-schedule-calendar-mobile-list-day-item-day-number
                    className={cn(
                        "grid size-10 shrink-0 place-items-center rounded-full font-semibold tabular-nums",
                        isToday ? "bg-foreground text-gray-950" : "bg-subtle",
                    )}
                >
                    {dayNumber(date)}
                </span>
                <h4 className="grow">
                    <span
                        data-schedule-calendar-mobile-list-day-item-day-name
                        className={cn("block font-semibold text-base", isToday && "text-brand")}
                    >
                        {formatDay(date, "EEEE")}
                    </span>
                    <span
                        data-schedule-calendar-mobile-list-day-item-day-month-day
                        className="block font-normal text-muted text-xs"
                    >
                        {formatDay(date, "MMM d")}
                    </span>
                </h4>
                {events.length > 0 && (
                    <span
                        data-schedule-calendar-mobile-list-day-item-event-count
                        className="rounded-full bg-subtle px-2.5 py-0.5 text-muted-highlight text-xs tabular-nums"
                    >
                        {countOf(events.length, "episode")}
                    </span>
                )}
            </div>
            {events.length > 0 ? (
                <div data-schedule-calendar-mobile-list-day-item-events>
                    {events.map((event) => (
                        <ReleaseCalendarEventCard key={event.id} event={event} />
                    ))}
                </div>
            ) : (
                <Notice data-schedule-calendar-mobile-list-day-item-no-events>No episodes scheduled for today</Notice>
            )}
        </section>
    )
}

/**
 * The className comes after the spread props, so callers can pass text and data attributes but not
 * change the spacing.
 */
function Notice(props: ComponentProps<"p">) {
    return <EmptyNote {...props} className="py-6" />
}
