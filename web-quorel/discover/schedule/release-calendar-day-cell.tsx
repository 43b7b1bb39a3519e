/*
 * Renders one day of the month grid as layers: the rotating picture, a caption for the hovered
 * airing, the date and the list of airings. The list reports the hovered ID up to the cell, which
 * passes the matching event down to the picture and the caption. Clicking the picture layer opens
 * the day's dialog. Days without airings show just the date.
 */
import { useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { languageOf } from "@/ui/media/media-text"
import type { ReleaseCalendarDay, ReleaseCalendarEvent } from "./calendar-days"
import { dayNumber, shortenName } from "./calendar-texts"
import { ReleaseCalendarDayBackground } from "./release-calendar-day-background"
import { ReleaseCalendarDayModal } from "./release-calendar-day-modal"
import { ReleaseCalendarEventList } from "./release-calendar-event-list"

interface ReleaseCalendarDayCellProps {
    day: ReleaseCalendarDay
    /** Index among the visible days. */
    index: number
}

/**
 * The grid reuses a cell for another day when the month changes, so state here outlives the day.
 * The background is keyed by date to start its rotation afresh. The layers rely on their order in
 * the markup, and the date lets clicks through to the background button below it.
 */
export function ReleaseCalendarDayCell({ day, index }: ReleaseCalendarDayCellProps) {
    const { date, events, isCurrentMonth, isToday } = day
    const [hoveredId, setHoveredId] = useState<string>()
    // Looks up the ID among the current events instead of storing the event. An ID left over from
    // another day or a filtered list then finds nothing, and the caption disappears.
    const hoveredEvent = events.find(({ id }) => id === hoveredId)
    const [isOpen, setOpen] = useState(false)
    // Decides whether the dialog is rendered, while isOpen is passed to it separately as its open
    // state.
    const hasBeenOpen = useHasBeen(isOpen)
    return (
        <div
            data-schedule-calendar-day-item
            data-schedule-calendar-day-index={index}
            className={cn(
                "group/day relative flex min-w-0 flex-col overflow-hidden rounded-lg border [content-visibility:auto]",
                !isCurrentMonth && "*:not-[time]:opacity-20",
            )}
        >
            {events.length > 0 && (
                <ReleaseCalendarDayBackground
                    key={date}
                    day={day}
                    hoveredEvent={hoveredEvent}
                    onClick={() => setOpen(true)}
                />
            )}
            {hoveredEvent && <HoveredEventCaption event={hoveredEvent} />}
            <time
                data-schedule-calendar-day-date
                dateTime={date}
                className={cn(
                    "pointer-events-none absolute top-1.5 right-1.5 grid size-6 place-items-center rounded-full text-gray-50 text-xs tabular-nums",
                    !isCurrentMonth && "text-muted",
                    isToday && "bg-foreground font-semibold text-gray-950",
                )}
            >
                {dayNumber(date)}
            </time>
            {events.length > 0 && <ReleaseCalendarEventList events={events} onHover={setHoveredId} />}
            {hasBeenOpen && <ReleaseCalendarDayModal day={day} open={isOpen} onOpenChange={setOpen} />}
        </div>
    )
}

/**
 * Keeps clear of the date in the corner: the date takes up 0.375 + 1.5 = 1.875rem from the right,
 * and the caption ends at 2.25rem. Ignores the pointer, so a click on it still opens the day.
 * Unlike the flag icon, the finale text also appears for watched episodes.
 */
function HoveredEventCaption({ event }: { event: ReleaseCalendarEvent }) {
    return (
        <div
            data-schedule-calendar-day-hovered-event
            className="pointer-events-none absolute top-1.5 right-9 left-2 text-2xs text-gray-50 duration-300 motion-safe:animate-in fade-in"
        >
            <div data-schedule-calendar-day-hovered-event-content>
                <p data-schedule-calendar-day-hovered-event-text className="line-clamp-2">
                    <span
                        data-schedule-calendar-day-hovered-event-text-name
                        lang={languageOf(event.name)}
                        className="font-semibold"
                    >
                        {shortenName(event.name)}
                    </span>
                    {event.isSeasonFinale && (
                        <span data-schedule-calendar-day-hovered-event-text-finale className="text-orange-300">
                            {" "}
                            Finale
                        </span>
                    )}
                    <span data-schedule-calendar-day-hovered-event-text-episode> Ep. {event.episode} </span>
                    <span data-schedule-calendar-day-hovered-event-text-time>- {event.time}</span>
                </p>
            </div>
        </div>
    )
}
