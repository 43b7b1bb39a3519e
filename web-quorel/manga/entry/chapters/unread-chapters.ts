import type { MangaChapter } from "@/core/records/manga"
import { parseChapterNumber } from "../../reader/chapter-numbers"

/** The chapters after the user's last one. Once something is read, a chapter without a number counts as read, too. */
export function listUnreadChapters(chapters: MangaChapter[], progress: number | null | undefined): MangaChapter[] {
    return progress ? chapters.filter(({ chapter }) => parseChapterNumber(chapter) > progress) : chapters
}

/** Whether a chapter follows the user's last one without a gap. */
export function isNextChapter({ chapter }: MangaChapter, progress: number | null | undefined): boolean {
    return !progress || Number.parseInt(chapter ?? "", 10) === progress + 1
}
