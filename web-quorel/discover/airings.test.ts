/*
 * Checks which airings pass the filter by mixing acceptable anime with variants that each break
 * one rule.
 */
import { expect, test } from "vitest"
import type { AnimeMedia } from "@/core/records/anime-media"
import { filterAirings } from "./airings"

const anime: AnimeMedia = { isAdult: false, type: "ANIME", countryOfOrigin: "JP", format: "TV" }

test("leaves out manga, non-Japanese anime, shorts, and anime that may be adult content", () => {
    const others: AnimeMedia[] = [
        { ...anime, isAdult: true },
        { ...anime, isAdult: undefined },
        { ...anime, type: "MANGA" },
        { ...anime, countryOfOrigin: "CN" },
        { ...anime, format: "TV_SHORT" },
    ]
    // The ids are the positions in the list: the valid anime get 0 and 6, and the five variants
    // get 1 to 5.
    const airings = [anime, ...others, anime].map((media, id) => ({ id, media }))
    // The null entry and the airing without media must be skipped without an error.
    const chosen = filterAirings({ Page: { airingSchedules: [null, { id: 50 }, ...airings] } })
    expect(chosen.map(({ id }) => id)).toEqual([0, 6])
    expect(filterAirings(null)).toEqual([])
})
