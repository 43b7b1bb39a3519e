import { format } from "date-fns"

export interface DateRangeValue {
    from?: Date
    to?: Date
}

/** Returns the local day in the format of native date inputs, or an empty string if there is no date. */
export function dayText(date: Date | undefined): string {
    return date ? format(date, "yyyy-MM-dd") : ""
}

/** Returns the text that a range field shows. Empty if the range has no start. */
export function rangeText({ from, to }: DateRangeValue = {}): string {
    if (!from) return ""
    return to ? `${format(from, "MM/dd/yyyy")} - ${format(to, "MM/dd/yyyy")}` : format(from, "MMMM do, yyyy")
}

/** Returns the value that a range field submits with a form: the first and the last day, separated by a comma. */
export function rangeFormValue({ from, to }: DateRangeValue = {}): string {
    return from ? [from, to].filter(Boolean).map(dayText).join(",") : ""
}

const FIRST_YEAR = 1800

/** Returns the years that can be selected, latest first. */
export function selectableYears(currentYear: number): number[] {
    const lastYear = currentYear + 100
    return Array.from({ length: lastYear - FIRST_YEAR + 1 }, (_, index) => lastYear - index)
}
