import { expect, test } from "vitest"
import { isNextChapter, listUnreadChapters, pickBegunVersion } from "./unread-chapters"

const chapters = ["Prologue", "10", "10.5", "11", "Chapter 12"].map((chapter) => ({ chapter }))

test.each<[number | undefined, string[]]>([
    [undefined, ["Prologue", "10", "10.5", "11", "Chapter 12"]],
    [0, ["Prologue", "10", "10.5", "11", "Chapter 12"]],
    [10, ["11", "Chapter 12"]],
    [12, []],
])("with progress %s, the unread chapters are %j", (progress, unread) => {
    expect(listUnreadChapters(chapters, progress).map(({ chapter }) => chapter)).toEqual(unread)
})

test.each<[number | undefined, string, boolean]>([
    [undefined, "3", true],
    [0, "3", true],
    [10, "11", true],
    [10, "11.5", true],
    [10, "12", false],
    [10, "Chapter 11", false],
])("with progress %s, chapter %s is next: %s", (progress, chapter, isNext) => {
    expect(isNextChapter({ chapter }, progress)).toBe(isNext)
})

test.each([
    ["11 en", "11 es", "11 es"],
    ["11 en", "11.5 en", "11 en"],
    ["11 en", "12 es", "11 en"],
    ["Prologue en", "Prologue es", "Prologue es"],
    ["Prologue en", "Epilogue en", "Prologue en"],
    ["11 en", "gone", "11 en"],
])("next chapter %s, last opened chapter %s: continues with %s", (next, begun, expected) => {
    const chapters = ["Prologue en", "Prologue es", "11 en", "11 es", "11.5 en", "12 es", "Epilogue en"].map((id) => {
        const [chapter, language] = id.split(" ")
        return { id, chapter, language, provider: "dex" }
    })
    const nextChapter = chapters.find(({ id }) => id === next) ?? {}
    const location = { chapterId: begun, provider: "dex", pageIndex: 3, updatedAt: 0 }
    expect(pickBegunVersion(nextChapter, chapters, location).id).toBe(expected)
})
