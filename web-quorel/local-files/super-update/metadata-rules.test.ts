/*
 * Checks the filters and the rules that edit metadata against one shared set of six files. The
 * filter cases list the indexes of the files that match, and the rule cases list the new value of
 * one field for all six. The order of `FILES` therefore matters to nearly every expected value.
 */
import { expect, test, vi } from "vitest"
import type { EpisodeType, LocalFileMetadata } from "@/core/records/local-file"
import { matchesMetadataFilter, parseMetadataFilter } from "./metadata-filter"
import { computeEpisodeValue, computeNewMetadata, type SuperUpdateRule } from "./metadata-rules"

const metadata = (episode: number, aniDBEpisode: string, type: EpisodeType) => ({ episode, aniDBEpisode, type })

const FILES: LocalFileMetadata[] = [
    metadata(12, "12", "main"),
    metadata(13, "13", "main"),
    metadata(24, "24", "main"),
    metadata(1, "S1", "special"),
    metadata(2, "S2", "special"),
    metadata(1, "C1", "nc"),
]
/**
 * Indexes into `FILES`, which keep the filter table short.
 */
const ALL = [0, 1, 2, 3, 4, 5]

test.each([
    ["", ALL],
    [">=1;<=12;!=2;type=main|special;!type=nc", [0, 3]],
    [" =13 ; nonsense ; > ; ", [1]],
    ["24", [2]],
    ["!1;<13", [0, 4]],
    ["anidb>=s1;anidb!=S2", [3]],
    ["!anidb=S1;anidb>0;anidb<9", []],
    ["!anidb=S1;anidb<=S9", [4]],
    ["anidb>=1", [0, 1, 2]],
    ["anidb=12b", [0]],
    ["type=extra", []],
    ["!type=extra", ALL],
    ["type=main;type=nc", [5]],
])("the filter '%s' matches the files %j", (text, expected) => {
    const filter = parseMetadataFilter(text)
    expect(ALL.filter((index) => matchesMetadataFilter(FILES[index] ?? {}, filter))).toEqual(expected)
})

/**
 * The defaults come before the spread, so a case states only what matters to it. The file's index
 * is passed on as well, because numbering counts from it: "${start=1}" gives 6 for the last file,
 * at index 5.
 */
function applyRules(...rules: Partial<SuperUpdateRule>[]) {
    const complete = rules.map((rule, index): SuperUpdateRule => {
        return { id: `${index}`, type: "episode", searchText: "", anidbSearchText: "", replaceText: "", ...rule }
    })
    return FILES.map((file, index) => computeNewMetadata(file, complete, index) ?? {})
}

// Filters look at the original values, not at the result of an earlier rule. With "increment=1"
// and then "=13" to "100", the file at 12 becomes 13 and stays there, while the one at 13 becomes
// 100. "start=1" counts by position among all files, so the specials at indexes 3 and 4 get 4 and
// 5.
test.each<[keyof LocalFileMetadata, Partial<SuperUpdateRule>[], unknown[]]>([
    ["episode", [{ searchText: ">=13;type=main", replaceText: "decrement=12" }], [12, 1, 12, 1, 2, 1]],
    ["episode", [{ searchText: "type=special", replaceText: "start=1" }], [12, 13, 24, 4, 5, 1]],
    ["episode", [{ replaceText: "increment=1" }, { searchText: "=13", replaceText: "100" }], [13, 100, 25, 2, 3, 2]],
    [
        "aniDBEpisode",
        [{ type: "anidb", useRegex: true, searchText: "^(.*)$", replaceText: "S$1", anidbSearchText: "type=main" }],
        ["S12", "S13", "S24", "S1", "S2", "C1"],
    ],
    ["aniDBEpisode", [{ type: "anidb", searchText: "s", replaceText: "SP" }], ["12", "13", "24", "SP1", "SP2", "C1"]],
    [
        "aniDBEpisode",
        [{ type: "anidb", searchText: "C1", replaceText: " $&-${start=1} ", caseSensitive: true }],
        ["12", "13", "24", "S1", "S2", "C1-6"],
    ],
    ["aniDBEpisode", [{ type: "anidb", replaceText: "." }], [".1.2.", ".1.3.", ".2.4.", ".S.1.", ".S.2.", ".C.1."]],
    ["type", [{ type: "type", searchText: "anidb>=1;anidb<=12" }], ["nc", "main", "main", "special", "special", "nc"]],
    ["type", [{ type: "type", replaceText: "special" }], Array(6).fill("special")],
])("changes the field %s with the rules %j", (field, rules, expected) => {
    const changed = applyRules(...rules)
    expect(changed.map((file) => file[field])).toEqual(expected)
    // Putting the old value back must give the original files, so a rule can't change a field
    // other than its own.
    expect(changed.map((file, index) => ({ ...file, [field]: FILES[index]?.[field] }))).toEqual(FILES)
})

// Results don't go below 0: 3 with "decrement=5" gives 0. An instruction with a leading space or
// without a number leaves the episode as it was, and "7th" is read as 7.
test.each([
    [3, "decrement=5", 0],
    [3, " increment=1", 3],
    [3, "increment=", 3],
    [3, "7th", 7],
    [3, "-7", 0],
])("episode %i with '%s' becomes %i", (episode, instruction, expected) => {
    expect(computeEpisodeValue(episode, instruction, 0)).toBe(expected)
})

test("ignores an invalid regular expression, and logs it only once for all files", () => {
    const warn = vi.spyOn(console, "warn").mockImplementation(() => {})
    expect(applyRules({ type: "anidb", useRegex: true, searchText: "(", replaceText: "x" })).toEqual(FILES)
    // Comparing the whole list of calls checks the number of warnings too: six files are
    // processed, but one entry is expected.
    expect(warn.mock.calls).toEqual([["Invalid regex in AniDB edit:", "(", expect.any(SyntaxError)]])
    warn.mockRestore()
})
