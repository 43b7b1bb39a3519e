import { useAtomValue } from "jotai"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import type { ReleaseCalendarDay } from "./calendar-days"
import { ReleaseCalendarDayCell } from "./release-calendar-day-cell"

const SUNDAY = <span data-schedule-calendar-day-name-sunday>Sun</span>

/** The month as a table of weeks. */
export function ReleaseCalendarGrid({ days }: { days: ReleaseCalendarDay[] }) {
    const weekStartsOn = useAtomValue(calendarWeekStartsOnAtom)
    return (
        <div data-schedule-calendar-desktop>
            <div className="grid grid-cols-7 gap-x-1.5 pb-2 text-center text-muted text-xs">
                {weekStartsOn === 0 && SUNDAY}
                <span data-schedule-calendar-day-name-monday>Mon</span>
                <span data-schedule-calendar-day-name-tuesday>Tue</span>
                <span data-schedule-calendar-day-name-wednesday>Wed</span>
                <span data-schedule-calendar-day-name-thursday>Thu</span>
                <span data-schedule-calendar-day-name-friday>Fri</span>
                <span data-schedule-calendar-day-name-saturday>Sat</span>
                {weekStartsOn === 1 && SUNDAY}
            </div>
            {/* Always as tall as six weeks, so that the content below doesn't move when the month changes. */}
            <div data-schedule-calendar-desktop-grid className="grid grid-cols-7 grid-rows-[repeat(6,8.75rem)] gap-1.5">
                {days.map((day, index) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: reuses the cells for other months
                    <ReleaseCalendarDayCell key={index} day={day} index={index} />
                ))}
            </div>
        </div>
    )
}
