/*
 * Checks the order in which preferred languages, blocked words and the file's own flags decide on
 * the default subtitle track.
 */
import { expect, test } from "vitest"
import { pickDefaultSubtitleTrack, type SubtitleCandidate } from "./default-subtitle-track"

/**
 * Tracks have no label unless `flags` adds one, and a track without a label can't be blocked.
 */
const track = (number: number, language: string, flags: Partial<SubtitleCandidate> = {}) => ({
    number,
    language,
    ...flags,
})
/**
 * Flagged as default, so the first row proves that a preferred language outranks that flag.
 */
const english = track(1, "eng", { default: true })

// The first column is only the test's title. Blocked words are ignored for a single track, but two
// blocked tracks leave nothing to choose, hence -1. Preferences are tried in order, so "none" ends
// the search only if no earlier language matched.
test.each([
    [
        "the forced track in the preferred language",
        "jpn,eng",
        "",
        [english, track(2, "jpn"), track(3, "jpn", { forced: true })],
        3,
    ],
    [
        "a track that isn't blocked",
        "eng",
        "signs",
        [track(1, "eng", { label: "Signs & Songs" }), track(2, "eng", { label: "Full" })],
        2,
    ],
    ["a blocked track if there is no other", "eng", "signs", [track(1, "eng", { label: "Signs & Songs" })], 1],
    [
        "no track if all are blocked",
        "eng",
        "signs",
        [track(1, "eng", { label: "Signs" }), track(2, "fre", { label: "signs" })],
        -1,
    ],
    ['no track if "none" is the first preference', "none,eng", "", [english], -1],
    ['a track in a preferred language that is listed before "none"', "eng,None", "", [track(4, "fre"), english], 1],
    ["the file's default track if no track is in the preferred language", "kor", "", [track(4, "fre"), english], 1],
    ["the first track if none is preferred, default or forced", "kor", "", [track(4, "fre"), track(5, "ger")], 4],
    ["no track if there are none", "eng", "", [], -1],
])("selects %s", (_, languages, blocked, tracks, chosen) => {
    const wishes = { preferredSubtitleLanguage: languages, preferredSubtitleBlacklist: blocked }
    expect(pickDefaultSubtitleTrack(wishes, tracks)).toBe(chosen)
})
