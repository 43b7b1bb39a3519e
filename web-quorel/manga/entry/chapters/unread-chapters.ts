import type { MangaChapter } from "@/core/records/manga"
import { parseChapterNumber } from "../../reader/chapter-numbers"
import { isOtherVersion } from "../../reader/navigation/adjacent-chapter"
import type { MangaResumeLocation } from "../../reader/resume-locations"

/** The chapters after the user's last one. Once something is read, a chapter without a number counts as read, too. */
export function listUnreadChapters(chapters: MangaChapter[], progress: number | null | undefined): MangaChapter[] {
    return progress ? chapters.filter(({ chapter }) => parseChapterNumber(chapter) > progress) : chapters
}

/** Whether a chapter follows the user's last one without a gap. */
export function isNextChapter({ chapter }: MangaChapter, progress: number | null | undefined): boolean {
    return !progress || Number.parseInt(chapter ?? "", 10) === progress + 1
}

/** Of the versions of a chapter, the one that the user has begun. */
export function pickBegunVersion(
    chapter: MangaChapter,
    chapters: MangaChapter[],
    location: MangaResumeLocation | undefined,
): MangaChapter {
    const begun = chapters.find(({ id, provider }) => id === location?.chapterId && provider === location?.provider)
    return begun && isOtherVersion(begun, chapter) ? begun : chapter
}
