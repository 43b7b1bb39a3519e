import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"
import type { ReleaseCalendarDay, ReleaseCalendarEvent } from "./calendar-days"
import { countOf, formatDay } from "./calendar-texts"
import { calendarDisableAnimationsAtom } from "./release-calendar-settings"

const SHOWN_FOR = 5000

interface ReleaseCalendarDayBackgroundProps {
    day: ReleaseCalendarDay
    hoveredEvent: ReleaseCalendarEvent | undefined
    onClick: () => void
}

/** The pictures of a day's airings, one after the other, under a shade that opens the day. */
export function ReleaseCalendarDayBackground({
    day: { date, events, isToday },
    hoveredEvent,
    onClick,
}: ReleaseCalendarDayBackgroundProps) {
    const index = useRotation(events)
    const shown = hoveredEvent ?? events[index] ?? events[0]
    return (
        <div data-schedule-calendar-day-background className="absolute inset-0">
            <div
                className={cn(
                    "absolute inset-0 transition-opacity",
                    isToday ? "opacity-80" : "opacity-20 group-hover/day:opacity-30",
                )}
            >
                <TovImage
                    key={shown?.id}
                    data-schedule-calendar-day-background-image
                    src={shown?.image ?? ""}
                    alt=""
                    fill
                    className="object-cover duration-500 motion-safe:animate-in fade-in"
                />
            </div>
            <button
                type="button"
                data-schedule-calendar-day-background-gradient
                aria-label={`${formatDay(date, "EEEE, MMMM d")}: ${countOf(events.length, "episode")}`}
                onClick={onClick}
                className={cn(
                    "absolute inset-0 cursor-pointer rounded-lg bg-linear-to-t outline-none focus-visible:inset-ring-2 focus-visible:inset-ring-white/40",
                    isToday
                        ? "from-background via-55% via-background/75 to-background/20"
                        : "from-background/90 via-background/50 to-transparent",
                )}
            />
        </div>
    )
}

/** Which of the events is to be seen. */
function useRotation(events: ReleaseCalendarEvent[]): number {
    const isStill = useAtomValue(calendarDisableAnimationsAtom)
    const [index, setIndex] = useState<number>()

    useEffect(() => {
        if (isStill) return setIndex(0)
        const timer = setInterval(() => {
            setIndex((shown) => (shown === undefined || shown >= events.length - 1 ? 0 : shown + 1))
        }, SHOWN_FOR)
        return () => clearInterval(timer)
    }, [events, isStill])

    return index ?? 0
}
