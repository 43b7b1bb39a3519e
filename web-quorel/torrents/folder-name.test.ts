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
])("the title %j becomes the folder %j", (title, name) => {
    expect(sanitizeFolderName(title)).toBe(name)
})

test.each([
    ["Sky: Part 2. Final!", "Sky Part 2 Final"],
    ["K! `x` vol.2", "K x vol 2"],
    [" .!?/` ", "Untitled"],
])("a rule for %j gets the folder %j", (title, name) => {
    expect(sanitizeRuleTitle(title)).toBe(name)
})
