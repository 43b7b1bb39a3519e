import { expect, test } from "vitest"
import type { AnilistDate } from "@/core/records/anime-media"
import { shouldLookForBatches } from "./batches"

const NOW = new Date(2024, 2, 31, 12)

test.each<[string, AnilistDate | undefined, boolean, boolean]>([
    ["ended long ago", { year: 2023, month: 12, day: 24 }, true, true],
    ["ended six days ago", { year: 2024, month: 3, day: 25 }, true, false],
    ["ended five days ago", { year: 2024, month: 3, day: 26 }, false, false],
    // Taken as February 29.
    ["ended in a month whose day is unknown", { year: 2024, month: 3 }, true, true],
    ["has no end", { month: 3 }, true, true],
])("an anime that %s", (_, endDate, forDownload, forStream) => {
    const entry = { media: { endDate }, downloadInfo: { canBatch: true, episodesToDownload: [{ episodeNumber: 1 }] } }
    expect(shouldLookForBatches(entry, "download", NOW)).toBe(forDownload)
    expect(shouldLookForBatches(entry, "torrentstream-select", NOW)).toBe(forStream)
})

test("nothing left to download needs no batch, a stream may", () => {
    const entry = { media: {}, downloadInfo: { canBatch: true, episodesToDownload: [] } }
    expect(shouldLookForBatches(entry, "download", NOW)).toBe(false)
    expect(shouldLookForBatches(entry, "debridstream-select", NOW)).toBe(true)
    expect(shouldLookForBatches({ media: {}, downloadInfo: { canBatch: false } }, "debridstream-select")).toBe(false)
})
