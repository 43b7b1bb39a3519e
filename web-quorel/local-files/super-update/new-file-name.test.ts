import { expect, test } from "vitest"
import { computeNewFileName, sanitizeFileName } from "./new-file-name"
import { EMPTY_SUPER_UPDATE_FORM, type SuperUpdateForm } from "./super-update-form"

const PLAIN = { ...EMPTY_SUPER_UPDATE_FORM, useRegex: false }
const SPACED_BRACKETS = "\\s?\\[[^\\]]*\\]"

function rename(names: string[], changes: Partial<SuperUpdateForm>) {
    const form = { ...PLAIN, ...changes }
    return names.map((name, index) => sanitizeFileName(computeNewFileName(name, form, index), name))
}

test.each<[string[], Partial<SuperUpdateForm>, string[]]>([
    [
        ["Show 01.mkv", "Show 02.mkv"],
        { searchText: "Show", replaceText: "Episode" },
        ["Episode 01.mkv", "Episode 02.mkv"],
    ],
    [
        ["a.mkv", "b.mkv", "c.mkv", "d.mkv", "clip.mp4"],
        { searchText: "clip", replaceText: "Part ${padding=3;start=10}" },
        ["a.mkv", "b.mkv", "c.mkv", "d.mkv", "Part 014.mp4"],
    ],
    [
        ["clip a.mp4", "clip b.mp4", "clip c.mp4"],
        { searchText: "clip", replaceText: "${padding=2;increment=5}" },
        ["00 a.mp4", "05 b.mp4", "10 c.mp4"],
    ],
    [["Show ${}.mkv", "Show ${}.mkv"], {}, ["Show 0.mkv", "Show 1.mkv"]],
    [["Show ${}.mkv"], { enumerateItems: false }, ["Show ${}.mkv"]],
    [["a", "b"], { searchText: "B", replaceText: "${n}/${start=3;start=7;increment=0}/${start=}" }, ["a", "1_8_1"]],
    [["a", "${padding=2;start=-5}"], {}, ["a", "-04"]],
    [["${padding=9999999999}.mkv"], {}, [`${"0".repeat(246)}.mkv`]],
])("renames %j with %j", (names, changes, expected) => {
    expect(rename(names, changes)).toEqual(expected)
})

test.each<[string, Partial<SuperUpdateForm>, string]>([
    ["archive.tar.gz", { textFormatting: "uppercase" }, "ARCHIVE.TAR.gz"],
    ["my SHOW.mkv", { textFormatting: "titlecase" }, "My show.mkv"],
    ["my_show ep01-final.mkv", { textFormatting: "capitalize" }, "My_show Ep01-Final.mkv"],
    ["tōdaimori don't 1st 'éclair' ёж.mkv", { textFormatting: "capitalize" }, "Tōdaimori Don't 1st 'Éclair' Ёж.mkv"],
    // "ō" is two characters in this file name, but one in the search text.
    ["To\u0304dai.mkv", { searchText: "tōd", replaceText: "d" }, "dai.mkv"],
    [".Hidden", { textFormatting: "lowercase" }, ".hidden"],
    ["Name.", { searchText: "x", textFormatting: "lowercase" }, "name."],

    ["My Show - 05 [1080p] [x265].mkv", { useRegex: true, searchText: SPACED_BRACKETS }, "My Show - 05 [x265].mkv"],
    [
        "My Show - 05 [1080p] [x265].mkv",
        { useRegex: true, searchText: SPACED_BRACKETS, matchAllOccurrences: true },
        "My Show - 05.mkv",
    ],
    ["ep_07.mkv", { useRegex: true, searchText: "ep_(\\d+)", replaceText: "Episode $1" }, "Episode 07.mkv"],
    ["Show (1).mkv", { useRegex: true, searchText: "(", textFormatting: "uppercase" }, "Show (1).mkv"],
    ["Show.mkv", { useRegex: true, searchText: "^.*$" }, "Show.mkv"],
    ["Show.mkv", { useRegex: true, searchText: "^.*$", replaceText: "A. B" }, "A. B.mkv"],

    ["Show (1).mkv", { searchText: "(1)", replaceText: "$&$1" }, "Show $&$1.mkv"],
    ["The Cat and the cat.mkv", { searchText: "the", replaceText: "A" }, "A Cat and the cat.mkv"],
    [
        "The Cat and the cat.mkv",
        { searchText: "the", replaceText: "A", matchAllOccurrences: true },
        "A Cat and A cat.mkv",
    ],
    [
        "The Cat and the cat.mkv",
        { searchText: "the", replaceText: "A", matchAllOccurrences: true, caseSensitive: true },
        "The Cat and A cat.mkv",
    ],
    ["İx the.mkv", { searchText: "THE", replaceText: "a" }, "İx a.mkv"],
    ["ÉCLAIR.mkv", { searchText: "éc", replaceText: "c" }, "cLAIR.mkv"],

    ["Ep..01.mkv", {}, "Ep_01.mkv"],
    ["Who: me?.mkv", {}, "Who_ me_.mkv"],
    ["  spaced  .mkv", {}, "spaced.mkv"],
    ["abc.mkv", { searchText: "abc", replaceText: "..." }, "_..mkv"],
    ["abc.mkv", { searchText: "abc", replaceText: " . " }, "abc.mkv"],
    ["a.mkv", { searchText: "a", replaceText: `${"b".repeat(245)} c` }, `${"b".repeat(245)}.mkv`],
])("%s with %j becomes %s", (name, changes, expected) => {
    expect(rename([name], changes)).toEqual([expected])
})
