import { format } from "date-fns"

export interface DateRangeValue {
    from?: Date
    to?: Date
}

/** The day in local time, as native date inputs write it. */
export function dayText(date: Date | undefined): string {
    return date ? format(date, "yyyy-MM-dd") : ""
}

/** What a range field shows; nothing while the range has no start. */
export function rangeText({ from, to }: DateRangeValue = {}): string {
    if (!from) return ""
    return to ? `${format(from, "MM/dd/yyyy")} - ${format(to, "MM/dd/yyyy")}` : format(from, "MMMM do, yyyy")
}

/** What a range field sends with a plain form: its days, parted by a comma. */
export function rangeFormValue({ from, to }: DateRangeValue = {}): string {
    return from ? [from, to].filter(Boolean).map(dayText).join(",") : ""
}

const FIRST_YEAR = 1800

/** The years on offer, latest first. */
export function selectableYears(currentYear: number): number[] {
    const lastYear = currentYear + 100
    return Array.from({ length: lastYear - FIRST_YEAR + 1 }, (_, index) => lastYear - index)
}
