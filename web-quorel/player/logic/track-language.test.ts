/*
 * Checks how a track's language is worked out from its code or label and how tracks are compared
 * with a wanted language, a translation target or another track.
 */
import { expect, test } from "vitest"
import { findSameTrack, getTrackLanguageCode, isInTargetLanguage, trackMatchesLanguage } from "./track-language"

// An unknown code such as "und" falls back to the label, where the script counts before any
// language name, so "Русский (english)" is Russian.
test.each([
    [{ language: "eng" }, "en"],
    [{ language: "JPN " }, "ja"],
    [{ language: "pt-BR" }, undefined],
    [{ language: "und", label: "English" }, "en"],
    [{ label: "Русский (english)" }, "ru"],
    [{ label: "Українська" }, "uk"],
    [{ label: "中文" }, "zh"],
    [{ label: "日本語のセリフ" }, "ja"],
    [{ label: "Français (forcé)" }, "fr"],
    [{ label: "Português" }, "pt"],
    [{ label: "Forcé" }, undefined],
    [{ label: "Phụ đề" }, "vi"],
    [{}, undefined],
])("detects the language of %j as %s", (track, code) => {
    expect(getTrackLanguageCode(track)).toBe(code)
})

// "pt-br" has no code of its own, but matches because it is also split into the words "pt" and
// "br".
test.each([
    [{ language: "jpn" }, "japanese", true],
    [{ label: "English (Forced)" }, "eng", true],
    [{ language: "pt-br" }, "pt", true],
    [{ title: "Deutsch" }, "german", true],
    [{ label: "Signs & Songs" }, "en", false],
    [{ language: "eng" }, " ", false],
])('%j matches the preferred language "%s": %s', (track, wanted, matches) => {
    expect(trackMatchesLanguage(track, wanted)).toBe(matches)
})

// Only a region of two capital letters is removed from the target, so "zh-hans" stays whole and
// differs from "zh".
test.each([
    ["eng", "en-US", true],
    ["por", "pt-BR", true],
    ["nor", "nb", true],
    ["spa", "en-GB", false],
    ["chi", "zh-hans", false],
])("a track in %s needs no translation into %s: %s", (language, target, isInTarget) => {
    expect(isInTargetLanguage({ language }, target)).toBe(isInTarget)
})

test("finds the same track by its label if the tracks have no language", () => {
    const tracks = [{ label: "Signs" }, { label: "Full" }]
    expect(findSameTrack(tracks, { label: "full " })).toBe(tracks[1])
    // An empty label matches nothing, not even another empty one.
    expect(findSameTrack(tracks, { label: "" })).toBeUndefined()
})
