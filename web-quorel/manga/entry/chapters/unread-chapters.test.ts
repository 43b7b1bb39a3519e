import { expect, test } from "vitest"
import { isNextChapter, listUnreadChapters } from "./unread-chapters"

const chapters = ["Prologue", "10", "10.5", "11", "Chapter 12"].map((chapter) => ({ chapter }))

test.each<[number | undefined, string[]]>([
    [undefined, ["Prologue", "10", "10.5", "11", "Chapter 12"]],
    [0, ["Prologue", "10", "10.5", "11", "Chapter 12"]],
    [10, ["11", "Chapter 12"]],
    [12, []],
])("after chapter %s, %j are unread", (progress, unread) => {
    expect(listUnreadChapters(chapters, progress).map(({ chapter }) => chapter)).toEqual(unread)
})

test.each<[number | undefined, string, boolean]>([
    [undefined, "3", true],
    [0, "3", true],
    [10, "11", true],
    [10, "11.5", true],
    [10, "12", false],
    [10, "Chapter 11", false],
])("after chapter %s, reading goes on with %s: %s", (progress, chapter, isNext) => {
    expect(isNextChapter({ chapter }, progress)).toBe(isNext)
})
