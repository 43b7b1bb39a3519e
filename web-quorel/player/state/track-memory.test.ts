/*
 * Checks which subtitle track the next episode gets after a choice in an earlier one. Each case
 * keeps a choice and recalls it through a newly created memory, so the result has to come from the
 * store.
 */
import { createStore } from "jotai"
import { expect, test } from "vitest"
import { getTrackMemory } from "./track-memory"

/**
 * Tracks 3 and 4 share a language, so the label has to tell them apart when the numbers change in
 * another episode.
 */
const FIRST = [
    { number: 3, language: "eng", label: "Signs" },
    { number: 4, language: "eng", label: "Full" },
    { number: 5, language: "spa", label: "Español" },
]

test.each([
    [
        "the same track",
        4,
        [
            { number: 1, language: "eng", label: "Signs" },
            { ...FIRST[1], number: 9 },
        ],
        9,
    ],
    ["a track in the same language", 5, [FIRST[0], { number: 7, language: "SPA", label: "Latin" }], 7],
    ["no track if the user turned subtitles off", -1, FIRST, -1],
    ["the default track if none is similar", 5, [FIRST[0]], undefined],
])("the next episode uses %s", (_, chosen, tracks, expected) => {
    const store = createStore()
    const open = (id: number, playbackType = "localfile") =>
        getTrackMemory(store, "subtitles", { media: { id }, playbackType } as never)
    open(1)?.keep(chosen, FIRST)
    expect(open(1)?.recall(tracks as typeof FIRST)).toBe(expected)
    // The choice belongs to media 1, so media 2 has nothing to recall.
    expect(open(2)?.recall(tracks as typeof FIRST)).toBeUndefined()
    expect(open(1, "onlinestream")).toBeUndefined()
})
