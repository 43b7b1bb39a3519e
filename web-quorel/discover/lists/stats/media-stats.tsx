/*
 * Lays out the statistics of one media type: figures, highlights, charts and rankings. The caller
 * prepares what differs between anime and manga, namely the figures and ranked rows, while
 * highlights, series and slices are built here from `stats`. The cards below the figures return
 * null when they get no data, so this component needs no conditions for them. The figures are
 * shown even without a record.
 */
import { CalendarCheck, CalendarClock } from "lucide-react"
import type { MediaStats as MediaStatsRecord } from "@/core/records/anilist-stats"
import type { EntryType } from "@/core/records/list-entry"
import type { Received } from "@/core/records/received"
import { cn } from "@/ui/foundation/class-names"
import { RankedRowsCard } from "./ranked-rows-card"
import { StatFigure, type StatFigureProps } from "./stat-figure"
import { StatHighlights } from "./stat-highlights"
import type { Buckets } from "./stats-buckets"
import { buildStatsHighlights } from "./stats-highlights"
import type { RankedRowData } from "./stats-rows"
import { buildReleaseYearSeries, buildScoreSeries, buildStartYearSeries, buildStatusSlices } from "./stats-series"
import { StatusDonutCard } from "./status-donut-card"
import { TitlesAreaCard, TitlesBarCard } from "./titles-charts"

interface MediaStatsProps {
    type: EntryType
    stats: Received<MediaStatsRecord> | null | undefined
    /**
     * Shown ahead of the two figures from `countStarted`. Labels serve as React keys in the joined
     * list, so they must be unique and differ from "Started This Year" and "Started Last Year".
     */
    figures: StatFigureProps[]
    /** Label for the "current" status, such as "Watching" or "Reading". */
    currentLabel: string
    /**
     * Without rows the card is left out, as with `studios`.
     */
    formats?: RankedRowData[]
    /**
     * Must be sorted already, since only the first `MAX_RANKED` rows are kept.
     */
    genres: RankedRowData[]
    genresDescription: string
    studios?: RankedRowData[]
}

/**
 * Limits genres and studios, while formats are shown in full. Rows are cut after they are built,
 * so their `maxCount` still comes from the whole ranking.
 */
const MAX_RANKED = 10

/** The user's statistics for one media type. Charts and rankings without data are omitted. */
export function MediaStats({
    type,
    stats,
    figures,
    currentLabel,
    formats = [],
    genres,
    genresDescription,
    studios = [],
}: MediaStatsProps) {
    // Builds a data attribute from type and part: for anime, `mark("-hero")` gives
    // `data-anilist-stats-anime-hero`, and an empty part marks the root.
    const mark = (part: string) => ({ [`data-anilist-stats-${type}${part}`]: true })
    // On large screens manga gets five columns, for three figures from the caller and two from
    // `countStarted`. The chart grid uses `empty:hidden` because all four of its cards may return
    // null, and an empty grid would still take up spacing in the stack.
    return (
        <div {...mark("")} className="space-y-4">
            <div
                {...mark("-hero")}
                className={cn(
                    "grid grid-cols-2 gap-4 md:grid-cols-3",
                    type === "anime" ? "lg:grid-cols-6" : "lg:grid-cols-5",
                )}
            >
                {[...figures, ...countStarted(stats?.startYears)].map((figure) => (
                    <StatFigure key={figure.label} {...figure} />
                ))}
            </div>
            <StatHighlights {...mark("-insights")} highlights={buildStatsHighlights(stats)} />
            <div {...mark("-charts")} className="grid gap-4 empty:hidden lg:grid-cols-2">
                <TitlesBarCard
                    {...mark("-scores")}
                    title="Score Distribution"
                    description="Titles by score"
                    data={buildScoreSeries(stats?.scores)}
                    chartClass="h-64"
                />
                <StatusDonutCard
                    {...mark("-statuses")}
                    title="List Status"
                    data={buildStatusSlices(stats?.statuses, currentLabel)}
                />
                <RankedRowsCard
                    {...mark("-formats")}
                    title="Formats"
                    description="Format mix by title count"
                    className="lg:col-span-2"
                    rows={formats}
                />
                <RankedRowsCard
                    {...mark("-genres")}
                    title="Top Genres"
                    description={genresDescription}
                    className="lg:col-span-2"
                    rows={genres.slice(0, MAX_RANKED)}
                />
            </div>
            <TitlesAreaCard
                {...mark("-activity")}
                title="Started by Year"
                description="Titles started each year"
                data={buildStartYearSeries(stats?.startYears)}
            />
            <TitlesBarCard
                {...mark("-years")}
                title="Release Years"
                description="Titles grouped by original release year"
                data={buildReleaseYearSeries(stats?.releaseYears)}
            />
            <RankedRowsCard
                {...mark("-studios")}
                title="Top Studios"
                description="Studios with the most watched titles"
                rows={studios.slice(0, MAX_RANKED)}
            />
        </div>
    )
}

/**
 * Builds the figures for the current year and the one before. If it is 2026 and the only bucket is
 * 2025 with 6 titles, they read 0 with "No activity" and 6 with "2025".
 */
function countStarted(startYears: Buckets<"startYears">): StatFigureProps[] {
    // Taken from the local clock, so the figures move on at the user's own new year.
    const thisYear = new Date().getFullYear()
    const toFigure = (label: string, icon: StatFigureProps["icon"], year: number): StatFigureProps => {
        const started = startYears?.find(({ startYear }) => startYear === year)
        // The note depends on whether the year has a bucket, not on its count.
        return { label, icon, value: started?.count ?? 0, sub: started ? String(year) : "No activity" }
    }
    return [
        toFigure("Started This Year", CalendarCheck, thisYear),
        toFigure("Started Last Year", CalendarClock, thisYear - 1),
    ]
}
