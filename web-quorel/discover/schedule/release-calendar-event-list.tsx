/*
 * Lists a day's airings at the bottom of its cell and moves those that don't fit into a popover.
 * Items in the cell report hover and focus to the parent, which uses the ID to choose the picture
 * and caption. Items in the popover report nothing and show the time themselves instead. The list
 * ignores the pointer except on its items, so a click on its padding reaches the button behind it.
 */
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { AppLink } from "@/ui/navigation/app-link"
import { Popover } from "@/ui/overlays/popover"
import type { ReleaseCalendarEvent } from "./calendar-days"
import { FinaleMark, useIsMarkedWatched, WatchedMark } from "./event-marks"

/**
 * The grid's rows have a fixed height, so a larger number needs taller rows there.
 */
const MAX_IN_CELL = 4

interface ReleaseCalendarEventListProps {
    events: ReleaseCalendarEvent[]
    /** Called with the ID of an event when it's hovered or focused, and with undefined when that ends. */
    onHover: (id: string | undefined) => void
}

/** Shows the first events of a day. The others are in a popover. */
export function ReleaseCalendarEventList({ events, onHover }: ReleaseCalendarEventListProps) {
    // Events are already sorted by time, so the later ones end up here. Six events give four items
    // and "+ 2 more"; with four or fewer this is empty and the popover isn't rendered. The "more"
    // line comes on top of the limit, so a cell has up to five lines.
    const others = events.slice(MAX_IN_CELL)
    return (
        <ol
            data-schedule-calendar-event-list
            className="pointer-events-none relative mt-auto p-1 text-gray-50 text-xs *:pointer-events-auto"
        >
            {events.slice(0, MAX_IN_CELL).map((event, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: reuses the elements for other events
                <EventItem key={index} event={event} onHover={onHover} />
            ))}
            {others.length > 0 && (
                <li>
                    <Popover
                        data-schedule-calendar-event-list-more-popover
                        className="w-80 p-2"
                        trigger={
                            <button
                                type="button"
                                data-schedule-calendar-event-list-more
                                className="block w-full cursor-pointer rounded-sm px-1 py-0.5 text-left text-muted-highlight focus-ring hover:bg-white/10 hover:text-foreground"
                            >
                                + {others.length} more
                            </button>
                        }
                    >
                        <ol className="text-sm">
                            {others.map((event) => (
                                <FurtherEventItem key={event.id} event={event} />
                            ))}
                        </ol>
                    </Popover>
                </li>
            )}
        </ol>
    )
}

/**
 * The parent keys these items by position, so one item can receive a different event while it
 * stays mounted.
 */
interface EventItemProps {
    event: ReleaseCalendarEvent
    onHover: (id: string | undefined) => void
}

/**
 * Has no room for the time of day, so only the episode is visible here, although the time element
 * carries the full date. The parent's caption adds the time on hover.
 */
function EventItem({ event, onHover }: EventItemProps) {
    const isMarkedWatched = useIsMarkedWatched(event)
    // Mouse and keyboard focus share these handlers, so keyboard users get the same picture and
    // caption. If the item receives another event under a resting pointer, the mouse doesn't enter
    // again, and the parent keeps the old ID until the next enter or focus.
    const hover = () => onHover(event.id)
    // Clears the parent's single value regardless of which item set it, so the latest mouse or
    // focus event decides. When the pointer moves from one item to the next, leaving comes before
    // entering, and the new ID remains.
    const leave = () => onHover(undefined)
    return (
        <li data-schedule-calendar-event-list-item>
            <AppLink
                data-schedule-calendar-event-item-link
                href={event.href}
                onMouseEnter={hover}
                onMouseLeave={leave}
                onFocus={hover}
                onBlur={leave}
                className="block rounded-sm px-1 py-0.5 focus-ring hover:bg-white/10"
            >
                <div data-schedule-calendar-event-item-content className="flex items-center gap-2">
                    <p data-schedule-calendar-event-item-text className="flex min-w-0 grow items-center gap-1">
                        <FinaleMark event={event} data-schedule-calendar-event-item-finale-icon />
                        <WatchedMark event={event} data-schedule-calendar-event-item-watched-icon />
                        <span
                            data-schedule-calendar-event-item-name
                            lang={languageOf(event.name)}
                            className={cn("truncate", isMarkedWatched ? "text-muted" : "font-medium")}
                        >
                            {event.name}
                        </span>
                    </p>
                    <time
                        data-schedule-calendar-event-item-time
                        dateTime={event.datetime}
                        className="shrink-0 text-gray-100 tabular-nums"
                    >
                        <span data-schedule-calendar-event-item-episode>
                            Ep. <span data-schedule-calendar-event-item-episode-time>{event.episode}</span>
                        </span>
                    </time>
                </div>
            </AppLink>
        </li>
    )
}

/**
 * Takes no hover callback, so the cell's picture and caption don't react to the popover. Shows the
 * time of day only from the xl breakpoint on; below that, the name gets the space.
 */
function FurtherEventItem({ event }: { event: ReleaseCalendarEvent }) {
    const isMarkedWatched = useIsMarkedWatched(event)
    return (
        <li data-schedule-calendar-event-list-item-more>
            <AppLink
                data-schedule-calendar-event-list-item-more-link
                href={event.href}
                className="flex items-center gap-3 rounded-md px-2 py-1.5 focus-ring hover:bg-subtle"
            >
                <p data-schedule-calendar-event-list-item-more-text className="flex min-w-0 grow items-center gap-1.5">
                    <FinaleMark event={event} />
                    <WatchedMark event={event} />
                    <span
                        lang={languageOf(event.name)}
                        className={cn("truncate", isMarkedWatched ? "text-muted" : "font-medium")}
                    >
                        {event.name}
                    </span>
                </p>
                <span
                    data-schedule-calendar-event-list-item-more-episode
                    className="shrink-0 text-muted-highlight tabular-nums"
                >
                    Ep. {event.episode}
                </span>
                <time
                    data-schedule-calendar-event-list-item-more-time
                    dateTime={event.datetime}
                    className="hidden shrink-0 text-muted tabular-nums xl:inline"
                >
                    {event.time}
                </time>
            </AppLink>
        </li>
    )
}
