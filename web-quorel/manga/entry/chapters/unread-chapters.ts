import type { MangaChapter } from "@/core/records/manga"
import { parseChapterNumber } from "../../reader/chapter-numbers"
import { isOtherVersion } from "../../reader/navigation/adjacent-chapter"
import type { MangaResumeLocation } from "../../reader/resume-locations"

/**
 * Returns the chapters after the user's progress. Chapters without a number count as read once there's any progress.
 */
export function listUnreadChapters(chapters: MangaChapter[], progress: number | null | undefined): MangaChapter[] {
    return progress ? chapters.filter(({ chapter }) => parseChapterNumber(chapter) > progress) : chapters
}

/**
 * Whether the chapter directly follows the user's progress, such as 12 or 12.5 after 11. Always true if there's no
 * progress.
 */
export function isNextChapter({ chapter }: MangaChapter, progress: number | null | undefined): boolean {
    return !progress || Number.parseInt(chapter ?? "", 10) === progress + 1
}

/**
 * Returns the manga's last opened chapter if it's another version of `chapter`, such as a translation. Otherwise
 * returns `chapter`.
 */
export function pickBegunVersion(
    chapter: MangaChapter,
    chapters: MangaChapter[],
    location: MangaResumeLocation | undefined,
): MangaChapter {
    const begun = chapters.find(({ id, provider }) => id === location?.chapterId && provider === location?.provider)
    return begun && isOtherVersion(begun, chapter) ? begun : chapter
}
