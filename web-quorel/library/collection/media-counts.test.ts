/*
 * Checks the episode counts of anime in different states, and that converted list dates don't
 * depend on the local time zone.
 */
import { afterEach, expect, test, vi } from "vitest"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getCurrentEpisodeCount, getRemainingEpisodeCount } from "./media-counts"
import { normalizeListData } from "./normalize-list-data"

// Restores the time zone for later tests.
afterEach(() => vi.unstubAllEnvs())

// Each row ends with the aired episodes and those remaining after 2 watched ones. If episode 8
// airs next, 7 have aired and 5 remain.
test.each<[string, AnimeMedia | null, number, number | undefined]>([
    ["before its first episode", { episodes: 12, nextAiringEpisode: { episode: 1 } }, 0, -2],
    ["while it airs", { episodes: 12, nextAiringEpisode: { episode: 8 } }, 7, 5],
    ["that has ended", { episodes: 12 }, 12, 10],
    ["of unknown length", { nextAiringEpisode: null }, 0, -2],
    ["without a record", null, -1, undefined],
])("counts the aired and remaining episodes of an anime %s", (_case, media, current, remaining) => {
    expect(getCurrentEpisodeCount(media)).toBe(current)
    expect(getRemainingEpisodeCount(media, 2)).toBe(remaining)
})

// One zone is ahead of UTC and the other behind it, so that a shift in either direction is
// noticed. The missing month and day become 1.
test.each(["Asia/Tokyo", "America/Los_Angeles"])("list dates don't shift by a day in the time zone %s", (timeZone) => {
    vi.stubEnv("TZ", timeZone)
    expect(
        normalizeListData({ progress: 3, score: 80, status: "CURRENT", startedAt: { year: 2024 }, completedAt: {} }),
    ).toEqual({
        progress: 3,
        score: 80,
        status: "CURRENT",
        startedAt: "2024-01-01T00:00:00.000Z",
        completedAt: undefined,
    })
})
