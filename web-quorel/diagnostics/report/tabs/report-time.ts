import { format } from "date-fns"

const NO_TIME = "—"

/** In the reader's own time zone. */
export function formatReportTime(timestamp: number | undefined, pattern = "HH:mm:ss"): string {
    return timestamp === undefined ? NO_TIME : format(timestamp, pattern)
}
