/*
 * Shows the month's name between the buttons for changing it, next to the calendar's settings. The
 * month belongs to the parent: the buttons only report a step, and the new month comes back as a
 * prop.
 */
import { format, isSameMonth } from "date-fns"
import { ChevronLeft, ChevronRight } from "lucide-react"
import { useIsMobile } from "@/core/browser/window-width"
import { cn } from "@/ui/foundation/class-names"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { ReleaseCalendarSettings } from "./release-calendar-settings-popover"

interface ReleaseCalendarHeaderProps {
    /**
     * Any time in the month will do, since only the month and year are used.
     */
    month: Date
    /**
     * Not used here, just handed on to the settings.
     */
    hasStatusFilter: boolean
    /**
     * Gets -1 for the previous month and 1 for the next.
     */
    onStep: (months: number) => void
}

/**
 * The equal outer columns keep the title centred although the right one holds two buttons. The
 * title is a polite live region, so screen readers announce the new month after a step.
 */
export function ReleaseCalendarHeader({ month, hasStatusFilter, onStep }: ReleaseCalendarHeaderProps) {
    // Only shortens the title: March 2024 reads "Mar 2024" on mobile and "March 2024" elsewhere,
    // with "2024-03" as the machine-readable value in both cases.
    const { isMobile } = useIsMobile()
    return (
        <div data-schedule-calendar-header className="grid grid-cols-[1fr_auto_1fr] items-center pb-3">
            <NamedIconButton
                data-schedule-calendar-header-button-previous
                label="Previous month"
                icon={<ChevronLeft />}
                intent="gray-subtle"
                onClick={() => onStep(-1)}
            />
            <h3
                data-schedule-calendar-header-title
                aria-live="polite"
                className={cn(
                    "font-semibold text-lg tabular-nums",
                    isSameMonth(month, new Date()) ? "text-foreground" : "text-muted",
                )}
            >
                <time data-schedule-calendar-header-title-time dateTime={format(month, "yyyy-MM")}>
                    {format(month, isMobile ? "MMM yyyy" : "MMMM yyyy")}
                </time>
            </h3>
            <div className="flex gap-2 justify-self-end">
                <NamedIconButton
                    data-schedule-calendar-header-button-next
                    label="Next month"
                    icon={<ChevronRight />}
                    intent="gray-subtle"
                    onClick={() => onStep(1)}
                />
                <ReleaseCalendarSettings hasStatusFilter={hasStatusFilter} />
            </div>
        </div>
    )
}
