import { addMonths } from "date-fns"
import { memo, useState } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import type { ScheduleItem } from "@/core/records/library-collection"
import { ReleaseCalendarGrid } from "./release-calendar-grid"
import { ReleaseCalendarHeader } from "./release-calendar-header"
import { ReleaseCalendarMobileList } from "./release-calendar-mobile-list"
import { useCalendarDays } from "./use-calendar-days"

interface ReleaseCalendarProps {
    /** Shown as they are, in place of the schedule of the user's own lists. */
    items?: ScheduleItem[]
}

/** A month of airings. It stays as it is while the page around it is drawn anew, every second at times. */
export const ReleaseCalendar = memo(function ReleaseCalendar({ items }: ReleaseCalendarProps) {
    const [month, setMonth] = useState(() => new Date())
    const days = useCalendarDays(month, items)
    const { isMobile } = useIsMobile()
    return (
        <div data-schedule-calendar>
            <ReleaseCalendarHeader
                month={month}
                hasStatusFilter={!items}
                onStep={(months) => setMonth((shown) => addMonths(shown, months))}
            />
            <div data-schedule-calendar-body>
                {isMobile ? <ReleaseCalendarMobileList days={days} /> : <ReleaseCalendarGrid days={days} />}
            </div>
        </div>
    )
})
