/*
 * Checks how the count and the flag per anime follow from one list of missing episodes, and how
 * adult anime are filtered out before the list is stored.
 */
import { createStore } from "jotai"
import { expect, test } from "vitest"
import {
    hasMissingEpisodesAtom,
    missingEpisodeCountAtom,
    missingEpisodesAtom,
    visibleMissingEpisodes,
} from "./missing-episodes"

/**
 * Two episodes share anime 21 and one has no anime, so four episodes mark only two anime.
 */
const episodes = [
    { episodeNumber: 4, baseAnime: { id: 21 } },
    { episodeNumber: 5, baseAnime: { id: 21 } },
    { episodeNumber: 1, baseAnime: { id: 34, isAdult: true } },
    { episodeNumber: 9 },
]

test("counts all missing episodes and marks their anime", () => {
    const store = createStore()
    expect(store.get(hasMissingEpisodesAtom(21))).toBe(false)

    store.set(missingEpisodesAtom, episodes)
    expect(store.get(missingEpisodeCountAtom)).toBe(4)
    expect([21, 34, 55].map((id) => store.get(hasMissingEpisodesAtom(id)))).toEqual([true, true, false])

    store.set(missingEpisodesAtom, visibleMissingEpisodes(episodes, false))
    // Only the episode of adult anime 34 is dropped. The episode without an anime stays, because
    // its `isAdult` is undefined.
    expect(store.get(missingEpisodeCountAtom)).toBe(3)
    expect(store.get(hasMissingEpisodesAtom(34))).toBe(false)
})

test("includes adult anime if the user has enabled adult content", () => {
    expect(visibleMissingEpisodes(episodes, true)).toEqual(episodes)
    expect(visibleMissingEpisodes(undefined, true)).toEqual([])
})
