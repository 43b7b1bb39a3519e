/*
 * Renders one airing as a wide link with its picture, name, icons, episode and local time. The day
 * dialog and the mobile list both use it, so a change here affects both, and its data attributes
 * carry the mobile list's names in the dialog too. It holds no state of its own; the event
 * supplies the content, and the shared hook decides whether the name is muted.
 */
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { TovImage } from "@/ui/media/tov-image"
import { AppLink } from "@/ui/navigation/app-link"
import type { ReleaseCalendarEvent } from "./calendar-days"
import { FinaleMark, useIsMarkedWatched, WatchedMark } from "./event-marks"

/**
 * The negative side margin cancels the link's padding, so the content lines up with its
 * surroundings while the hover background reaches 0.5rem further out. A container that clips its
 * overflow needs at least that much padding.
 */
export function ReleaseCalendarEventCard({ event }: { event: ReleaseCalendarEvent }) {
    // The time is the formatted local one for reading, while datetime is the unformatted value for
    // the time element. The episode is never missing: it was set to 1 where the schedule had no
    // number. The image can be undefined, in which case the picture gets an empty source.
    const { name, href, image, episode, time, datetime, isSeasonFinale } = event
    // Affects the name's colour only; the two icons decide for themselves. For a watched finale,
    // episode 12 at 19:30 with marks enabled, the name is muted, the check replaces the flag, and
    // the line below still reads "Episode 12 • 19:30 • Finale".
    const isMarkedWatched = useIsMarkedWatched(event)
    return (
        <AppLink
            data-schedule-calendar-mobile-list-day-item-event-link
            href={href}
            className="group/event -mx-2 block rounded-xl p-2 transition-colors focus-ring hover:bg-subtle"
        >
            <div data-schedule-calendar-mobile-list-day-item-event-content className="flex items-center gap-3">
                <div
                    data-schedule-calendar-mobile-list-day-item-event-image-container
                    className="relative size-16 shrink-0 overflow-hidden rounded-lg bg-subtle picture-edge"
                >
                    <TovImage
                        data-schedule-calendar-mobile-list-day-item-event-image
                        src={image ?? ""}
                        alt={name}
                        fill
                        className="object-cover transition-transform motion-safe:group-hover/event:scale-105"
                    />
                </div>
                <div className="min-w-0 grow space-y-1">
                    <div
                        data-schedule-calendar-mobile-list-day-item-event-header
                        className="flex items-start justify-between gap-3"
                    >
                        <p
                            data-schedule-calendar-mobile-list-day-item-event-text
                            lang={languageOf(name)}
                            className={cn(
                                "line-clamp-2 font-semibold text-[0.9375rem] leading-5",
                                isMarkedWatched && "text-muted",
                            )}
                        >
                            {name}
                        </p>
                        <span
                            data-schedule-calendar-mobile-list-day-item-event-icons
                            className="flex shrink-0 gap-1 pt-0.5"
                        >
                            <FinaleMark
                                event={event}
                                data-schedule-calendar-mobile-list-day-item-event-finale-icon
                                className="size-4"
                            />
                            <WatchedMark
                                event={event}
                                data-schedule-calendar-mobile-list-day-item-event-watched-icon
                                className="size-4"
                            />
                        </span>
                    </div>
                    <p
                        data-schedule-calendar-mobile-list-day-item-event-episode-time
                        className="flex gap-1.5 text-muted text-xs tabular-nums"
                    >
                        <span data-schedule-calendar-mobile-list-day-item-event-episode>Episode {episode}</span>
                        <span aria-hidden="true">•</span>
                        <time data-schedule-calendar-mobile-list-day-item-event-time dateTime={datetime}>
                            {time}
                        </time>
                        {isSeasonFinale && (
                            <>
                                <span aria-hidden="true">•</span>
                                <span
                                    data-schedule-calendar-mobile-list-day-item-event-finale
                                    className="text-orange-300"
                                >
                                    Finale
                                </span>
                            </>
                        )}
                    </p>
                </div>
            </div>
        </AppLink>
    )
}
