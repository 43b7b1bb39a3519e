import { format } from "date-fns"

const NO_TIME = "—"

/** Formats a time in the local time zone. */
export function formatReportTime(timestamp: number | undefined, pattern = "HH:mm:ss"): string {
    return timestamp === undefined ? NO_TIME : format(timestamp, pattern)
}
