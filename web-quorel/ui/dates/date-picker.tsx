import { cva } from "class-variance-authority"
import { setYear, startOfMonth } from "date-fns"
import { useAtomValue } from "jotai"
import { useState } from "react"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { Calendar, type CalendarLocale, type CalendarProps } from "@/ui/dates/calendar"
import { DATE_FIELD_LOOK, DateField, type DateFieldProps } from "@/ui/dates/date-field"
import { dayText, selectableYears } from "@/ui/dates/date-texts"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

export const DATE_PICKER_STYLES = defineStyles({
    root: cva(["UI-DatePicker__root", DATE_FIELD_LOOK.root]),
    placeholder: cva(["UI-DatePicker__placeholder", DATE_FIELD_LOOK.placeholder]),
})

interface DayPanelProps {
    locale?: CalendarLocale
    hideYearSelector?: boolean
    pickerOptions?: Partial<CalendarProps>
}

export type DatePickerProps = DateFieldProps &
    DayPanelProps & {
        value?: Date
        defaultValue?: Date
        /** Called with undefined when the user clears the date. */
        onValueChange?: (date: Date | undefined) => void
    }

export function DatePicker({
    value,
    defaultValue,
    onValueChange,
    locale,
    hideYearSelector,
    pickerOptions,
    ...field
}: DatePickerProps) {
    const [date, changeDate] = useFieldValue<Date | undefined>(value, defaultValue, onValueChange)
    return (
        <DateField
            {...field}
            styles={DATE_PICKER_STYLES}
            text={dayText(date)}
            formControl={{ type: "date", value: dayText(date) }}
            panelClass="bg-paper-lighter"
        >
            <DayPanel
                date={date}
                onDateChange={changeDate}
                locale={locale}
                hideYearSelector={hideYearSelector}
                pickerOptions={pickerOptions}
            />
        </DateField>
    )
}

interface ChosenDay {
    date: Date | undefined
    onDateChange: (date: Date | undefined) => void
}

function DayPanel({ date, onDateChange, locale, hideYearSelector, pickerOptions }: DayPanelProps & ChosenDay) {
    const weekStartsOn = useAtomValue(calendarWeekStartsOnAtom)
    const [month, setMonth] = useResettingState(date?.getTime(), startOfMonth(date ?? new Date()))
    return (
        <div>
            {!hideYearSelector && (
                <div className="border-b p-3">
                    <YearSelect month={month} onMonthChange={setMonth} />
                </div>
            )}
            <Calendar
                {...pickerOptions}
                mode="single"
                // Clicking the selected day doesn't clear it. The button below does.
                required
                month={month}
                onMonthChange={setMonth}
                selected={date}
                onSelect={onDateChange}
                locale={locale}
                weekStartsOn={weekStartsOn}
                monthGridClass="mx-auto w-fit"
            />
            <div className="flex justify-center border-t p-2">
                <Button
                    size="sm"
                    intent="gray-basic"
                    className="text-muted"
                    onClick={(event) => {
                        event.stopPropagation()
                        onDateChange(undefined)
                    }}
                >
                    Clear
                </Button>
            </div>
        </div>
    )
}

/**
 * Lists all years only once the user hovers or focuses the select, because hundreds of options would delay the
 * calendar.
 */
function YearSelect({ month, onMonthChange }: { month: Date; onMonthChange: (month: Date) => void }) {
    const [isInUse, setIsInUse] = useState(false)
    const years = (isInUse ? selectableYears(new Date().getFullYear()) : [month.getFullYear()]).map(String)
    return (
        <Select
            size="sm"
            intent="filled"
            aria-label="Year"
            onPointerEnter={() => setIsInUse(true)}
            onFocus={() => setIsInUse(true)}
            options={years.map((year) => ({ value: year, label: year }))}
            value={String(month.getFullYear())}
            onValueChange={(year) => onMonthChange(setYear(month, Number(year)))}
        />
    )
}
