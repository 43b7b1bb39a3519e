/*
 * Checks that a next airing episode takes precedence over the total, that 1 gives the singular,
 * and that movies and unknown numbers give no text.
 */
import { expect, test } from "vitest"
import { describeEpisodes } from "./episode-count-text"

test.each([
    [{ nextAiringEpisode: { episode: 2 }, episodes: 12 }, "1 episode released"],
    [{ nextAiringEpisode: { episode: 5 } }, "4 episodes released"],
    [{ episodes: 12 }, "12 total episodes"],
    [{ episodes: 1 }, "1 total episode"],
    [{ format: "MOVIE" as const, episodes: 1 }, undefined],
    [{}, undefined],
])("describes the episodes of %o as %s", (media, text) => expect(describeEpisodes(media)).toBe(text))
