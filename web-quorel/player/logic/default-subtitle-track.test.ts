import { expect, test } from "vitest"
import { pickDefaultSubtitleTrack, type SubtitleCandidate } from "./default-subtitle-track"

const track = (number: number, language: string, flags: Partial<SubtitleCandidate> = {}) => ({
    number,
    language,
    ...flags,
})
const english = track(1, "eng", { default: true })

test.each([
    [
        "the forced one of the wanted language",
        "jpn,eng",
        "",
        [english, track(2, "jpn"), track(3, "jpn", { forced: true })],
        3,
    ],
    [
        "none that is blocked",
        "eng",
        "signs",
        [track(1, "eng", { label: "Signs & Songs" }), track(2, "eng", { label: "Full" })],
        2,
    ],
    ["a blocked one that is alone", "eng", "signs", [track(1, "eng", { label: "Signs & Songs" })], 1],
    [
        "none when all are blocked",
        "eng",
        "signs",
        [track(1, "eng", { label: "Signs" }), track(2, "fre", { label: "signs" })],
        -1,
    ],
    ["none when none is wanted", "none,eng", "", [english], -1],
    ["a wanted one before none", "eng,None", "", [track(4, "fre"), english], 1],
    ["the file's own default", "kor", "", [track(4, "fre"), english], 1],
    ["the first", "kor", "", [track(4, "fre"), track(5, "ger")], 4],
    ["none of none", "eng", "", [], -1],
])("a film starts with %s", (_, languages, blocked, tracks, chosen) => {
    const wishes = { preferredSubtitleLanguage: languages, preferredSubtitleBlacklist: blocked }
    expect(pickDefaultSubtitleTrack(wishes, tracks)).toBe(chosen)
})
