/*
 * Picks up to four highlights from the statistics of one media type. `rankBuckets` puts the
 * largest bucket first and destructuring takes just that one, which is undefined if nothing is
 * left. The candidates stand in a fixed order, and the final filter removes the missing ones.
 */
import type { MediaStats } from "@/core/records/anilist-stats"
import type { ListStatus } from "@/core/records/list-entry"
import type { Received } from "@/core/records/received"
import { type Buckets, rankBuckets } from "./stats-buckets"
import { formatCount, formatScoreAvg, formatScoreLabel, formatTitles, joinStatParts } from "./stats-texts"

export interface StatHighlight {
    label: string
    value: string
    detail?: string
}

/** Returns highlights of the user's statistics, such as the top genre. */
export function buildStatsHighlights(stats: Received<MediaStats> | null | undefined): StatHighlight[] {
    // Unrated titles have the score 0 and would otherwise win in a list that is mostly unrated.
    // Among equal counts, the earlier bucket wins.
    const [score] = rankBuckets(stats?.scores?.filter((bucket) => bucket.score))
    const [genre] = rankBuckets(stats?.genres)
    const [year] = rankBuckets(stats?.startYears?.filter((bucket) => bucket.startYear))
    return [
        score && {
            label: "Most Used Score",
            value: formatScoreLabel(score.score),
            detail: formatTitles(score.count),
        },
        describeCompletion(stats?.statuses),
        genre && {
            label: "Top Genre",
            value: genre.genre || "Unknown",
            detail: joinStatParts(formatTitles(genre.count), formatScoreAvg(genre.meanScore)),
        },
        year && {
            label: "Peak Start Year",
            value: String(year.startYear),
            detail: `${formatTitles(year.count)} started`,
        },
    ].filter((highlight) => highlight !== undefined)
}

/** Returns the share of started media that the user has completed. */
function describeCompletion(statuses: Buckets<"statuses">): StatHighlight | undefined {
    const countOf = (status: ListStatus) => statuses?.find((bucket) => bucket.status === status)?.count ?? 0
    const total = statuses?.reduce((sum, { count }) => sum + (count ?? 0), 0) ?? 0
    // Everything but planned titles counts as started: 30 completed, 10 dropped and 20 planned
    // titles give 60 - 20 = 40 started, and 30 of 40 is 75%.
    const started = total - countOf("PLANNING")
    // An empty list, or one with planned titles only, has no share to show and would divide by
    // zero.
    if (started <= 0) return undefined
    const completed = countOf("COMPLETED")
    return {
        label: "Completion",
        value: `${Math.round((completed / started) * 100)}%`,
        detail: `${formatCount(completed)} of ${formatCount(started)} started`,
    }
}
