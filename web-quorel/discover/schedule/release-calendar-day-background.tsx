/*
 * Fills a day cell with one airing's picture, under a gradient that is also the button for opening
 * the day. A timer moves an index through the events, and a hovered event takes precedence over
 * that index without stopping the timer. The picture is remounted for each new event, which is
 * what restarts its fade.
 */
import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { countOf } from "@/ui/foundation/count-of"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"
import { TovImage } from "@/ui/media/tov-image"
import type { ReleaseCalendarDay, ReleaseCalendarEvent } from "./calendar-days"
import { formatDay } from "./calendar-texts"
import { calendarDisableAnimationsAtom } from "./release-calendar-settings"

/**
 * In milliseconds.
 */
const SHOWN_FOR = 5000

interface ReleaseCalendarDayBackgroundProps {
    day: ReleaseCalendarDay
    hoveredEvent: ReleaseCalendarEvent | undefined
    onClick: () => void
}

/** Cycles through the images of a day's airings. A click opens the day's dialog. */
export function ReleaseCalendarDayBackground({
    day: { date, events, isToday },
    hoveredEvent,
    onClick,
}: ReleaseCalendarDayBackgroundProps) {
    const index = useRotation(events)
    // The last fallback covers a list that became shorter. With index 3 and only two events left,
    // events[3] is undefined and the first event is shown until the next tick sets the index to 0.
    const shown = hoveredEvent ?? events[index ?? 0] ?? events[0]
    return (
        <div data-schedule-calendar-day-background className="absolute inset-0">
            <div
                className={cn(
                    "absolute inset-0 transition-opacity",
                    isToday ? "opacity-80" : "opacity-20 group-hover/day:opacity-30",
                )}
            >
                <DayPicture
                    key={shown?.id}
                    image={shown?.image}
                    takesOver={index !== undefined || hoveredEvent !== undefined}
                />
            </div>
            <button
                type="button"
                data-schedule-calendar-day-background-gradient
                aria-label={`${formatDay(date, "EEEE, MMMM d")}: ${countOf(events.length, "episode")}`}
                onClick={onClick}
                className={cn(
                    "absolute inset-0 cursor-pointer rounded-lg bg-linear-to-t inset-focus-ring",
                    isToday
                        ? "from-background via-55% via-background/75 to-background/20"
                        : "from-background/90 via-background/50 to-transparent",
                )}
            />
        </div>
    )
}

interface DayPictureProps {
    image: string | undefined
    /** False for the image that is shown initially. */
    takesOver: boolean
}

/** A day's first image doesn't fade in, because rendering a whole month would otherwise take twice as long. */
function DayPicture({ image, takesOver }: DayPictureProps) {
    // State keeps the value from the mount. Otherwise the first picture would start to fade in
    // when the index goes from undefined to 0, because its key stays the same then.
    const [fadesIn] = useState(takesOver)
    return (
        <TovImage
            data-schedule-calendar-day-background-image
            src={image ?? ""}
            alt=""
            fill
            className={cn("object-cover", fadesIn && "duration-500 motion-safe:animate-in fade-in")}
        />
    )
}

/** Returns the index of the event whose image is shown. Initially undefined, which stands for the first event. */
function useRotation(events: ReleaseCalendarEvent[]): number | undefined {
    const isStill = useAtomValue(calendarDisableAnimationsAtom)
    const prefersStill = useReducedMotion()
    const [index, setIndex] = useState<number>()

    // Depends on the identity of the events array: a new array restarts the five seconds, so a
    // caller that passed a new one more often than that would stop the rotation.
    useEffect(() => {
        // Goes back to the first picture, whereas the reduced motion case below leaves the current
        // one in place.
        if (isStill) return setIndex(0)
        if (prefersStill) return
        const timer = setInterval(() => {
            // The first tick only turns undefined into 0, so the first picture stays for two
            // periods. With three events the index becomes 0, 1, 2 and 0 after 5, 10, 15 and 20
            // seconds.
            setIndex((shown) => (shown === undefined || shown >= events.length - 1 ? 0 : shown + 1))
        }, SHOWN_FOR)
        return () => clearInterval(timer)
    }, [events, isStill, prefersStill])

    return index
}
