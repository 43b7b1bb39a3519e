/*
 * Checks how quality levels and audio tracks are named, and which level a preferred quality
 * selects.
 */
import { expect, test } from "vitest"
import { matchPreferredQualityLevel, toAudioTracks, toQualityLevels } from "./hls-tracks"

/**
 * The level without a height also has the lowest bitrate, so "720p", which no level offers, falls
 * back to index 1.
 */
const levels = toQualityLevels([
    { height: 1080, width: 1920, bitrate: 5_000_000 },
    { height: 0, width: 0, bitrate: 900_000 },
    { height: 480, width: 854, bitrate: 1_000_000 },
])

test.each([
    ["480p", 2],
    ["Server 1080P HD", 0],
    ["720p", 1],
    [" Auto ", -1],
    ["hd", undefined],
    ["", undefined],
])('the preferred quality "%s" selects level %s', (wish, level) => {
    expect(matchPreferredQualityLevel(levels, wish)).toBe(level)
})

test("levels without a height are numbered", () => {
    expect(levels.map(({ name }) => name)).toEqual(["1080p", "Level 2", "480p"])
})

// The third track differs only in its group, so it stays. The last has neither a name nor a
// language and is named after its ID.
test("lists identical audio tracks in the same group only once", () => {
    const japanese = { id: 0, groupId: "a", lang: "ja", name: "Japanese", default: true }
    const tracks = toAudioTracks([
        japanese,
        japanese,
        { ...japanese, groupId: "b" },
        { id: 1, name: "", default: false },
    ])
    expect(tracks.map(({ name }) => name)).toEqual(["Japanese", "Japanese", "Track 1"])
})
