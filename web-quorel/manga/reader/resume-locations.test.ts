import { expect, test } from "vitest"
import { type MangaResumeLocation, pruneMangaResumeLocations } from "./resume-locations"

const DAY = 86_400_000

const location = (age: number, more: Partial<MangaResumeLocation> = {}): MangaResumeLocation => ({
    chapterId: "c",
    provider: "p",
    pageIndex: 3,
    updatedAt: Date.now() - age,
    ...more,
})

test("removes old and invalid locations, but keeps one whose time is in the future", () => {
    const kept = { 1: location(89 * DAY), 2: location(-DAY) }
    const pruned = pruneMangaResumeLocations({
        ...kept,
        3: location(91 * DAY),
        4: location(0, { pageIndex: -1 }),
        5: location(0, { chapterId: "" }),
        "": location(0),
    })
    expect(pruned).toEqual(kept)
    // The same object, so that storing it triggers no update.
    expect(pruneMangaResumeLocations(pruned)).toBe(pruned)
})

test("keeps the 250 most recent locations", () => {
    const many = Object.fromEntries(Array.from({ length: 260 }, (_, index) => [index + 1, location(index * 1000)]))
    const pruned = pruneMangaResumeLocations(many)
    expect(Object.keys(pruned)).toHaveLength(250)
    expect(pruned[1]).toBeDefined()
    expect(pruned[251]).toBeUndefined()
})
