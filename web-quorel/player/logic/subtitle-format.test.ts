/*
 * Checks that the format depends on the text alone, while `isSubtitleFileName` looks only at the
 * end of the name. Without a header, times with dots count as `vtt` only if they include hours.
 */
import { expect, test } from "vitest"
import { detectSubtitleFormat, isSubtitleFileName } from "./subtitle-format"

test.each([
    ["\uFEFF[Script Info]\nTitle: x", "ass"],
    ["WEBVTT\n\n00:01.000 --> 00:02.000\nHi", "vtt"],
    ["1\n00:00:01,000 --> 00:00:02,000\nHi", "srt"],
    ["00:00:01.000 --> 00:00:02.000\nHi", "vtt"],
    ["00:01.000 --> 00:02.000\nHi", "unknown"],
    ['<?xml version="1.0"?>\n<tt xmlns="x">', "ttml"],
    ["{1}{25}Hello", "stl"],
    ["Once upon a time", "unknown"],
])("detects the format of %j as %s", (text, format) => {
    expect(detectSubtitleFormat(text)).toBe(format)
})

test("recognizes subtitle files by their extension", () => {
    expect(["a.ASS", "a.srt", "a.ass.bak", "a.sub"].map(isSubtitleFileName)).toEqual([true, true, false, false])
})
