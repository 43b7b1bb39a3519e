import { expect, test } from "vitest"
import type { MediaStatus } from "@/core/records/anime-media"
import { compareAutoDownloaderRules } from "./rule-order"

test("sorts rules by their anime's status, then by title", () => {
    const media = (id: number, status: MediaStatus, userPreferred?: string) => ({
        id,
        status,
        title: { userPreferred },
    })
    const mediaList = [
        media(1, "FINISHED", "A"),
        media(2, "NOT_YET_RELEASED", "A"),
        media(3, "HIATUS", "B"),
        media(4, "CANCELLED", "A"),
        media(5, "RELEASING", "b"),
        media(6, "RELEASING", "C"),
        media(7, "RELEASING", "a"),
    ]
    const rules = [1, 99, 2, 3, 4, 5, 98, 6, 7].map((mediaId) => ({ mediaId }))
    const sorted = rules.toSorted(compareAutoDownloaderRules(mediaList))
    expect(sorted.map(({ mediaId }) => mediaId)).toEqual([99, 98, 7, 5, 6, 4, 3, 2, 1])
})
