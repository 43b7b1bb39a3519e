import { expect, test } from "vitest"
import { parseChapterNumber, parseDecimalChapterNumber } from "./chapter-numbers"

test.each([
    ["12.5", 12, 12.5],
    ["Vol. 3 Ch. 40", 3, 3],
    ["第7話", 7, 7],
    ["1.2.3", 1, 1.2],
    [".5", 5, 5],
    ["Prologue", 0, 0],
    [undefined, 0, 0],
])("parses %s as the whole number %d and the decimal number %d", (text, whole, decimal) => {
    expect([parseChapterNumber(text), parseDecimalChapterNumber(text)]).toEqual([whole, decimal])
})
