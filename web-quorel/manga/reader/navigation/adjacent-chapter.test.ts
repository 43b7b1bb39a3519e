import { expect, test } from "vitest"
import type { MangaChapter } from "@/core/records/manga"
import type { MangaEntryDownloadedChapter } from "@/manga/downloads/entry-download-data"
import { findAdjacentChapter } from "./adjacent-chapter"

/** Creates chapters from strings such as "10 es b": chapter 10 in Spanish by the group "b". */
const list = (...chapters: string[]): MangaChapter[] =>
    chapters.map((id) => {
        const [chapter, language = "en", scanlator = "a"] = id.split(" ")
        return { id, chapter, language, scanlator, provider: "source" }
    })

const download = (chapterNumber: string): MangaEntryDownloadedChapter => ({
    provider: "other",
    chapterId: `saved ${chapterNumber}`,
    chapterNumber,
    queued: false,
    downloaded: true,
})

test.each<[open: string, listed: string[], saved: string[], previous?: string, next?: string]>([
    ["10", ["8", "9", "10", "11"], [], "9", "11"],
    ["10", ["9", "9.5", "10"], [], "9.5", undefined],
    ["10", ["8", "9", "10", "11"], ["9", "12"], "saved 9", "11"],
    ["10", ["8", "10", "12"], ["9", "11"], "saved 9", "saved 11"],
    // The open chapter isn't in the source's list.
    ["10", [], ["7", "9", "11"], "saved 9", "saved 11"],
    ["10", ["1", "20"], [], "1", "20"],
    // Chapters without a number follow the source's order.
    ["Prologue", ["Notice", "Prologue", "Extra"], [], "Notice", "Extra"],
    // Other versions of the open chapter are skipped. The open chapter's language and group are preferred.
    ["1", ["1", "1 es", "2 es", "2", "2 en b"], [], undefined, "2"],
    ["1 en b", ["1 es", "1 en b", "2 es", "2", "2 en b"], [], undefined, "2 en b"],
    ["2 es", ["1", "1 es", "2", "2 es"], [], "1 es", undefined],
    ["Prologue", ["Prologue", "Prologue es", "Prologue en b", "1", "1 es"], [], undefined, "1"],
    ["1", ["Prologue", "Prologue es", "1", "1 es"], [], "Prologue", undefined],
])("finds the chapters next to %s in %j and the downloads %j", (chapterId, listed, saved, previous, next) => {
    const open = { chapterId, chapterNumber: chapterId.split(" ")[0] ?? "", provider: "source", mediaId: 1 }
    const sources = { listed: list(...listed), downloaded: saved.map(download) }
    expect(findAdjacentChapter("previous", open, sources)?.chapterId).toBe(previous)
    expect(findAdjacentChapter("next", open, sources)?.chapterId).toBe(next)
})
