/*
 * Turns count buckets into the rows that `RankedRows` draws. The three builders supply only id,
 * name and meta, while `toRows` ranks the buckets, drops those without titles and adds the counts
 * and label.
 */
import { type Buckets, rankBuckets } from "./stats-buckets"
import { formatCount, formatScoreAvg, formatTitles, joinStatParts, toHours } from "./stats-texts"

export interface RankedRowData {
    id: string | number
    name: string
    count: number
    /** The highest count of all rows, by which the bars are scaled. */
    maxCount: number
    valueLabel: string
    meta?: string
}

const FORMAT_LABELS: { [format: string]: string } = {
    TV: "TV",
    TV_SHORT: "TV Short",
    MOVIE: "Movie",
    SPECIAL: "Special",
    OVA: "OVA",
    ONA: "ONA",
    MUSIC: "Music",
}

const UNKNOWN = "Unknown"

export function buildFormatRows(formats: Buckets<"formats">): RankedRowData[] {
    return toRows(formats, ({ format, minutesWatched, meanScore }) => {
        // A format without a label keeps its key as its name, and a missing or empty one becomes
        // "Unknown".
        const name = FORMAT_LABELS[format ?? ""] ?? (format || UNKNOWN)
        const meta = joinStatParts(`${formatCount(toHours(minutesWatched))}h watched`, formatScoreAvg(meanScore))
        return { id: name, name, meta }
    })
}

export function buildGenreRows(genres: Buckets<"genres">, { withChapters = false } = {}): RankedRowData[] {
    return toRows(genres, ({ genre, chaptersRead, meanScore }) => {
        const name = genre || UNKNOWN
        // With the option set, a genre without a chapter count still reads "0 chapters".
        const chapters = withChapters ? `${formatCount(chaptersRead)} chapters` : undefined
        return { id: name, name, meta: joinStatParts(chapters, formatScoreAvg(meanScore)) }
    })
}

/**
 * A studio without an id takes its index in the ranking, so that several unknown studios still
 * differ in their ids.
 */
export function buildStudioRows(studios: Buckets<"studios">): RankedRowData[] {
    return toRows(studios, ({ studio, meanScore }, index) => ({
        id: studio?.id || index,
        name: studio?.name || UNKNOWN,
        meta: formatScoreAvg(meanScore),
    }))
}

function toRows<Bucket extends { count?: number | null }>(
    buckets: Bucket[] | null | undefined,
    describe: (bucket: Bucket, index: number) => Pick<RankedRowData, "id" | "name" | "meta">,
): RankedRowData[] {
    const ranked = rankBuckets(buckets)
    // The ranking is in descending order, so the first bucket holds the maximum. An empty ranking
    // gives 0 and no rows.
    const maxCount = ranked[0]?.count ?? 0
    return ranked.map((bucket, index) => ({
        ...describe(bucket, index),
        count: bucket.count,
        maxCount,
        valueLabel: formatTitles(bucket.count),
    }))
}
