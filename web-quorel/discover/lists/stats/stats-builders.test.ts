/*
 * Checks the functions that turn statistics into chart series, ranked rows and highlights, with
 * small hand-made records. The cases concentrate on order, on dropped buckets and on the texts for
 * missing values. Counts stay below 1000, so no thousands separator of the locale gets into the
 * expected texts.
 */
import { expect, test } from "vitest"
import type { MediaStats } from "@/core/records/anilist-stats"
import type { Received } from "@/core/records/received"
import { buildStatsHighlights } from "./stats-highlights"
import { buildFormatRows, buildGenreRows, buildStudioRows } from "./stats-rows"
import { buildScoreSeries, buildStatusSlices } from "./stats-series"

test("sorts scores, divides those above 10 by 10, and omits unrated titles and scores without titles", () => {
    const scores = [
        { score: 90, count: 3 },
        { score: 10, count: 1 },
        { score: 85, count: 2 },
        { score: 0, count: 9 },
        { score: 70, count: 0 },
    ]
    // The order follows the raw scores 10, 85 and 90, because names are made after sorting. The
    // score 0 and the bucket without titles are gone.
    expect(buildScoreSeries(scores)).toEqual([
        { name: "10", Titles: 1 },
        { name: "8.5", Titles: 2 },
        { name: "9", Titles: 3 },
    ])
    expect(buildScoreSeries(undefined)).toEqual([])
})

test("sorts statuses in display order, after unknown ones", () => {
    const statuses = [
        { status: "DROPPED", count: 1 },
        { status: "WAITING" as never, count: 4 },
        { status: "CURRENT", count: 2 },
        { status: "PAUSED", count: 0 },
    ] satisfies MediaStats["statuses"]
    // "WAITING" isn't a known status, so it gets place -1, its own key as name and gray. "Reading"
    // is the label passed in for `CURRENT`.
    expect(buildStatusSlices(statuses, "Reading")).toEqual([
        { name: "WAITING", count: 4, color: "gray" },
        { name: "Reading", count: 2, color: "purple" },
        { name: "Dropped", count: 1, color: "red" },
    ])
})

test("sorts rows by count, keeps the server's order for equal counts, and shows missing names as unknown", () => {
    const formats = [
        { format: "MOVIE", count: 2, minutesWatched: 90, meanScore: 78 },
        { count: 2 },
        { format: "TV_SHORT", count: 8 },
        { format: "OVA", count: 0 },
    ] satisfies MediaStats["formats"]
    // The 90 minutes are 1.5 hours, rounded to 2. Each row has the same `maxCount` of 8, and the
    // two rows with 2 titles stay in their incoming order because the sort is stable.
    expect(buildFormatRows(formats).map(({ name, maxCount, meta }) => [name, maxCount, meta])).toEqual([
        ["TV Short", 8, "0h watched"],
        ["Movie", 8, "2h watched - Score Avg 7.8"],
        ["Unknown", 8, "0h watched"],
    ])
    // Without chapters or a mean score there is nothing to join, so `meta` is undefined rather
    // than an empty string. The studio without a record ranks second and takes that index, 1, as
    // its id.
    const genres = [{ genre: "Drama", count: 1, chaptersRead: 12 }]
    expect(buildGenreRows(genres, { withChapters: true })[0]?.meta).toBe("12 chapters")
    expect(buildGenreRows(genres)[0]?.meta).toBeUndefined()
    expect(buildStudioRows([{ count: 1 }, { studio: { id: 7, name: "Atelier Yoru" }, count: 3 }])).toMatchObject([
        { id: 7, name: "Atelier Yoru" },
        { id: 1, name: "Unknown" },
    ])
})

// In the complete record, 9 of 12 titles are only planned, which leaves 3 started and 2 of them
// completed, or 67%. Scores 80 and 70 tie at 3 titles, and the first one wins.
test.each<[string, Received<MediaStats>, string[]]>([
    [
        "a complete record",
        {
            scores: [
                { score: 0, count: 50 },
                { score: 80, count: 3 },
                { score: 70, count: 3 },
            ],
            statuses: [
                { status: "COMPLETED", count: 2 },
                { status: "CURRENT", count: 1 },
                { status: "PLANNING", count: 9 },
            ],
            genres: [{ genre: "Drama", count: 4, meanScore: 81 }],
            startYears: [
                { startYear: 2024, count: 1 },
                { startYear: 2025, count: 6 },
            ],
        },
        [
            "Most Used Score: 8 (3 titles)",
            "Completion: 67% (2 of 3 started)",
            "Top Genre: Drama (4 titles - Score Avg 8.1)",
            "Peak Start Year: 2025 (6 titles started)",
        ],
    ],
    [
        "lists without started media",
        { statuses: [{ status: "PLANNING", count: 9 }], scores: [{ score: 0, count: 9 }] },
        [],
    ],
    ["an empty record", {}, []],
])("builds the highlights of %s", (_, stats, expected) => {
    // Flattens each highlight to one string, so that a failure shows label, value and detail
    // together.
    const highlights = buildStatsHighlights(stats).map(({ label, value, detail }) => `${label}: ${value} (${detail})`)
    expect(highlights).toEqual(expected)
})
