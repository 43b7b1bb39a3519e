import { cva } from "class-variance-authority"
import { Calendar, type CalendarLocale } from "@/ui/dates/calendar"
import { DATE_FIELD_LOOK, DateField, type DateFieldProps } from "@/ui/dates/date-field"
import { type DateRangeValue, rangeFormValue, rangeText, selectableYears } from "@/ui/dates/date-texts"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { defineStyles } from "@/ui/foundation/part-styles"

export const DATE_RANGE_PICKER_STYLES = defineStyles({
    root: cva(["UI-DateRangePicker__root", DATE_FIELD_LOOK.root]),
    placeholder: cva(["UI-DateRangePicker__placeholder", DATE_FIELD_LOOK.placeholder]),
})

export type DateRangePickerProps = DateFieldProps & {
    value?: DateRangeValue
    defaultValue?: DateRangeValue
    onValueChange?: (range: DateRangeValue | undefined) => void
    locale?: CalendarLocale
}

export function DateRangePicker({ value, defaultValue, onValueChange, locale, ...field }: DateRangePickerProps) {
    const [range, changeRange] = useFieldValue<DateRangeValue | undefined>(value, defaultValue, onValueChange)
    return (
        <DateField
            {...field}
            styles={DATE_RANGE_PICKER_STYLES}
            text={rangeText(range)}
            formControl={{ type: "text", value: rangeFormValue(range) }}
        >
            <RangePanel range={range} onRangeChange={changeRange} locale={locale} />
        </DateField>
    )
}

interface RangePanelProps {
    range: DateRangeValue | undefined
    onRangeChange: (range: DateRangeValue | undefined) => void
    locale?: CalendarLocale
}

function RangePanel({ range, onRangeChange, locale }: RangePanelProps) {
    const years = selectableYears(new Date().getFullYear())
    return (
        <Calendar
            mode="range"
            // If a complete range is selected, the next click starts a new one.
            resetOnSelect
            captionLayout="dropdown"
            startMonth={new Date(years.at(-1) ?? 0, 0)}
            endMonth={new Date(years[0] ?? 0, 11)}
            numberOfMonths={2}
            // Days of adjacent months would otherwise appear in both months and show the range twice.
            showOutsideDays={false}
            defaultMonth={range?.from}
            selected={range && { from: range.from, to: range.to }}
            onSelect={onRangeChange}
            locale={locale}
        />
    )
}
