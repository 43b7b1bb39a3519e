/*
 * Converts count buckets into chart data: series in ascending order of score or year, and status
 * slices in display order. The series builders differ only in the field they read and, for scores,
 * in the naming, and `toSeries` does the rest. Both paths start with `keepFilled`, so neither
 * holds entries without titles.
 */
import type { ListStatus } from "@/core/records/list-entry"
import type { ChartColor } from "@/ui/media/charts/chart-colors"
import { type Buckets, keepFilled } from "./stats-buckets"
import { formatScoreLabel } from "./stats-texts"

/** A point in a chart. The tooltip shows the key `Titles` as its label. */
export interface TitlesPoint {
    name: string | number
    Titles: number
}

export interface StatusSlice {
    name: string
    count: number
    color: ChartColor
}

/** In display order. */
const STATUSES: { status: ListStatus; label: string; color: ChartColor }[] = [
    { status: "CURRENT", label: "Watching", color: "purple" },
    { status: "COMPLETED", label: "Completed", color: "green" },
    { status: "PLANNING", label: "Planning", color: "blue" },
    { status: "PAUSED", label: "Paused", color: "amber" },
    { status: "DROPPED", label: "Dropped", color: "red" },
    { status: "REPEATING", label: "Repeating", color: "purple" },
]

export function buildScoreSeries(scores: Buckets<"scores">): TitlesPoint[] {
    return toSeries(scores, ({ score }) => score, formatScoreLabel)
}

/**
 * Years without a bucket are not filled in, so neighboring points can be more than a year apart.
 */
export function buildStartYearSeries(startYears: Buckets<"startYears">): TitlesPoint[] {
    return toSeries(startYears, ({ startYear }) => startYear)
}

export function buildReleaseYearSeries(releaseYears: Buckets<"releaseYears">): TitlesPoint[] {
    return toSeries(releaseYears, ({ releaseYear }) => releaseYear)
}

function toSeries<Bucket extends { count?: number | null }>(
    buckets: Bucket[] | null | undefined,
    readPlace: (bucket: Bucket) => number | null | undefined,
    toName: (place: number) => TitlesPoint["name"] = (place) => place,
): TitlesPoint[] {
    // A missing place becomes 0 and is dropped with the real zeros, such as the score of unrated
    // titles. Sorting must come before naming, because score names are strings, and as text "10"
    // would precede "9".
    return keepFilled(buckets)
        .map((bucket) => ({ place: readPlace(bucket) ?? 0, count: bucket.count }))
        .filter(({ place }) => place > 0)
        .sort((a, b) => a.place - b.place)
        .map(({ place, count }) => ({ name: toName(place), Titles: count }))
}

/** Returns the slices in display order. Unknown statuses come first, with their original name. */
export function buildStatusSlices(statuses: Buckets<"statuses">, currentLabel = "Watching"): StatusSlice[] {
    // Gives -1 for an unknown status, which sorts it ahead of the known ones at 0 and up.
    const findPlace = (status: ListStatus) => STATUSES.findIndex((known) => known.status === status)
    return keepFilled(statuses)
        .flatMap(({ status, count }) => (status ? { place: findPlace(status), status, count } : []))
        .sort((a, b) => a.place - b.place)
        .map(({ place, status, count }) => {
            // `STATUSES[-1]` is undefined, so an unknown status falls back to its own key and
            // gray. Only `CURRENT` is renamed, since its wording depends on the media type.
            const { label = status, color = "gray" } = STATUSES[place] ?? {}
            return { name: status === "CURRENT" ? currentLabel : label, count, color }
        })
}
