/*
 * Renders an icon button that opens a popover with the calendar's display options. The controls
 * read their values from shared atoms and write straight back to them, so there is no save step,
 * and components that use the same atoms, such as the calendar's day hook, update at once. The
 * status checkboxes depend on the caller, because they have no effect on a calendar that isn't
 * filtered by list status.
 */
import { useAtom } from "jotai"
import { Settings2 } from "lucide-react"
import type { ListStatus } from "@/core/records/list-entry"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { IconButton } from "@/ui/feedback/button"
import { CheckboxGroup } from "@/ui/fields/checkbox-group"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Switch } from "@/ui/fields/switch"
import { Separator } from "@/ui/layout/separator"
import { Popover } from "@/ui/overlays/popover"
import { calendarDisableAnimationsAtom, releaseCalendarParamsAtom } from "./release-calendar-settings"

/**
 * Radio values are strings, so the weekday numbers 1 and 0 appear here as text and are converted
 * on the way in and out.
 */
const FIRST_WEEKDAYS = [
    { value: "1", label: "Monday" },
    { value: "0", label: "Sunday" },
]

/**
 * `DROPPED` isn't offered, so the user can't add airings of dropped anime to the schedule here.
 */
const STATUSES: { value: ListStatus; label: string }[] = [
    { value: "CURRENT", label: "Watching" },
    { value: "PLANNING", label: "Planning" },
    { value: "COMPLETED", label: "Completed" },
    { value: "PAUSED", label: "Paused" },
]

export function ReleaseCalendarSettings({ hasStatusFilter }: { hasStatusFilter: boolean }) {
    // The atom holds a number. A selected "0" is stored as 0, and any other value as 1.
    const [weekStartsOn, setWeekStartsOn] = useAtom(calendarWeekStartsOnAtom)
    // Setting this atom replaces the whole object, so both controls that write it spread `params`
    // first. Without that, changing the statuses would lose `indicateWatchedEpisodes`, and the
    // reverse.
    const [params, setParams] = useAtom(releaseCalendarParamsAtom)
    const [isStill, setStill] = useAtom(calendarDisableAnimationsAtom)
    return (
        <Popover
            data-schedule-calendar-header-settings-popover
            align="end"
            className="space-y-4"
            trigger={
                <IconButton
                    data-schedule-calendar-header-button-settings
                    aria-label="Calendar settings"
                    icon={<Settings2 />}
                    intent="gray-subtle"
                />
            }
        >
            <div data-schedule-calendar-header-settings-popover-week-starts-on>
                <RadioGroup
                    label="Week starts on"
                    options={FIRST_WEEKDAYS}
                    value={String(weekStartsOn)}
                    onValueChange={(value) => setWeekStartsOn(value === "0" ? 0 : 1)}
                />
            </div>
            <Separator />
            {hasStatusFilter && (
                <>
                    <div data-schedule-calendar-header-settings-popover-status>
                        <CheckboxGroup
                            label="Status"
                            options={STATUSES}
                            value={params.listStatuses}
                            onValueChange={(statuses) =>
                                setParams({ ...params, listStatuses: statuses as ListStatus[] })
                            }
                            stackClass="grid grid-cols-2 gap-2 space-y-0"
                        />
                    </div>
                    <Separator />
                </>
            )}
            <div data-schedule-calendar-header-settings-popover-indicate-watched-episodes>
                <Switch
                    label="Indicate watched episodes"
                    value={params.indicateWatchedEpisodes}
                    onValueChange={(indicateWatchedEpisodes) => setParams({ ...params, indicateWatchedEpisodes })}
                />
            </div>
            <Separator />
            <div data-schedule-calendar-header-settings-popover-disable-animations>
                <Switch label="Disable image transitions" value={isStill} onValueChange={setStill} />
            </div>
        </Popover>
    )
}
