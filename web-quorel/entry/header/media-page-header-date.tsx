/*
 * Turns the start date, season and status of a media into one line of text with an optional badge.
 * The year decides whether anything is rendered.
 */
import { CalendarDays } from "lucide-react"
import type { AnilistDate, MediaSeason, MediaStatus } from "@/core/records/anime-media"
import { capitalizeWord } from "@/entry/media/media-labels"
import { Badge } from "@/ui/feedback/badge"

interface MediaPageHeaderDateProps {
    startDate?: AnilistDate | null
    season?: MediaSeason | null
    status?: MediaStatus | null
}

/**
 * `format` can be taken out of the formatter because its getter returns a bound function.
 */
const { format } = new Intl.DateTimeFormat("en-US", { month: "short", year: "numeric" })

/** Renders text such as "Oct 2025 - Fall", and the release status unless the media is finished. */
export function MediaPageHeaderDate({ startDate, season, status }: MediaPageHeaderDateProps) {
    // Without a year, the season and the status are left out too.
    if (!startDate?.year) return null
    // The months of the data start at 1, those of `Date` at 0, so October goes from 10 to 9. A
    // missing month counts as January: `1 - 1` is 0. The date is created and formatted in local
    // time, so the time zone can't move it to another month.
    const start = format(new Date(startDate.year, (startDate.month || 1) - 1))
    return (
        <>
            <span aria-hidden="true" className="mx-1 hidden h-5 w-px bg-white/16 lg:block" />
            <p
                data-media-page-header-entry-details-date-container
                className="flex items-center gap-2 text-gray-50 tabular-nums"
            >
                <CalendarDays aria-hidden="true" className="size-4 text-muted-highlight" />
                {season ? `${start} - ${capitalizeWord(season)}` : start}
                {status && status !== "FINISHED" && (
                    <Badge
                        data-media-page-header-entry-details-date-badge
                        intent={status === "RELEASING" ? "primary" : "gray"}
                        className="ml-1"
                    >
                        {capitalizeWord(status).replaceAll("_", " ")}
                    </Badge>
                )}
            </p>
        </>
    )
}
