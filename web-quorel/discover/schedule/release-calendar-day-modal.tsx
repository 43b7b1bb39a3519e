/*
 * Shows all airings of one day as cards in a scrollable dialog, with the full date as its title.
 * The parent owns the open state.
 */
import { countOf } from "@/ui/foundation/count-of"
import { Modal } from "@/ui/overlays/modal"
import type { ReleaseCalendarDay } from "./calendar-days"
import { formatDay } from "./calendar-texts"
import { ReleaseCalendarEventCard } from "./release-calendar-event-card"

interface ReleaseCalendarDayModalProps {
    day: ReleaseCalendarDay
    open: boolean
    onOpenChange: (open: boolean) => void
}

export function ReleaseCalendarDayModal({ day: { date, events }, open, onOpenChange }: ReleaseCalendarDayModalProps) {
    // A day can lose its airings while the dialog is open, for example when the list is filtered,
    // so both the description and the body handle an empty day. The body's negative margin and
    // equal padding leave 0.5rem on each side for the cards, which extend that far and would
    // otherwise be cut off by the scroll container.
    const isEmpty = events.length === 0
    return (
        <Modal
            data-schedule-calendar-day-modal
            open={open}
            onOpenChange={onOpenChange}
            title={formatDay(date, "EEEE, MMMM d, yyyy")}
            description={isEmpty ? "No scheduled episodes for this day" : countOf(events.length, "scheduled episode")}
        >
            <div data-schedule-calendar-day-modal-content className="-m-2 max-h-[70vh] overflow-y-auto p-2">
                {isEmpty ? (
                    <p data-schedule-calendar-day-modal-empty className="py-8 text-center text-muted text-sm">
                        No episodes are scheduled for this day.
                    </p>
                ) : (
                    <div data-schedule-calendar-day-modal-events className="space-y-1">
                        {events.map((event) => (
                            <ReleaseCalendarEventCard key={event.id} event={event} />
                        ))}
                    </div>
                )}
            </div>
        </Modal>
    )
}
