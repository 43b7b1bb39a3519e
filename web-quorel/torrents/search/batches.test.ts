/*
 * Checks when `shouldLookForBatches` favours batches, depending on the end date, the missing
 * episodes and whether the user wants to download or stream. The current date is passed in, which
 * keeps the results stable.
 */
import { expect, test } from "vitest"
import type { AnilistDate } from "@/core/records/anime-media"
import { shouldLookForBatches } from "./batches"

/**
 * Months are zero-based in `Date` but one-based in `AnilistDate`, so this is noon on March 31.
 * March 25 is therefore six days earlier, enough for a download but not for a stream.
 */
const NOW = new Date(2024, 2, 31, 12)

test.each<[string, AnilistDate | undefined, boolean, boolean]>([
    ["ended long ago", { year: 2023, month: 12, day: 24 }, true, true],
    ["ended six days ago", { year: 2024, month: 3, day: 25 }, true, false],
    ["ended five days ago", { year: 2024, month: 3, day: 26 }, false, false],
    // This end date is parsed as February 29.
    ["ended in a month without a known day", { year: 2024, month: 3 }, true, true],
    ["has an end date without a year", { month: 3 }, true, true],
])("decides whether to search for batches of an anime that %s", (_, endDate, forDownload, forStream) => {
    const entry = { media: { endDate }, downloadInfo: { canBatch: true, episodesToDownload: [{ episodeNumber: 1 }] } }
    expect(shouldLookForBatches(entry, "download", NOW)).toBe(forDownload)
    expect(shouldLookForBatches(entry, "torrentstream-select", NOW)).toBe(forStream)
})

test("doesn't search for a batch to download if no episode is missing, but does for a stream", () => {
    // One missing episode would make the download case true, so the list is empty here.
    const entry = { media: {}, downloadInfo: { canBatch: true, episodesToDownload: [] } }
    expect(shouldLookForBatches(entry, "download", NOW)).toBe(false)
    expect(shouldLookForBatches(entry, "debridstream-select", NOW)).toBe(true)
    expect(shouldLookForBatches({ media: {}, downloadInfo: { canBatch: false } }, "debridstream-select")).toBe(false)
})
