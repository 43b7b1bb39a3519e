/*
 * Checks the folder names that both functions make from titles, including titles of which nothing
 * usable remains.
 */
import { expect, test } from "vitest"
import { sanitizeFolderName, sanitizeRuleTitle } from "./folder-name"

test.each([
    ["Re:Zero", "Re Zero"],
    ["Fate/stay night", "Fate stay night"],
    [".hack//Sign", "hack Sign"],
    ["　月\u00a0 の\t地図 ", "月 の 地図"],
    ["A \\ <B>\u0007?", "A B"],
    ["Wait...", "Wait"],
    ["Stop .", "Stop "],
    ["K! `x` vol.2", "K! `x` vol.2"],
    ["...", "Untitled"],
    ["", "Untitled"],
])("converts the title %j to the folder name %j", (title, name) => {
    expect(sanitizeFolderName(title)).toBe(name)
})

// In the last row, every character becomes a space in one of the two replacements, so trimming
// leaves nothing and the fallback applies.
test.each([
    ["Sky: Part 2. Final!", "Sky Part 2 Final"],
    ["K! `x` vol.2", "K x vol 2"],
    [" .!?/` ", "Untitled"],
])("converts a rule's title %j to the folder name %j", (title, name) => {
    expect(sanitizeRuleTitle(title)).toBe(name)
})
