import { useAtomValue, useSetAtom } from "jotai"
import { tabStoredAtom } from "@/core/state/stored-atom"
import { isRecord, isText } from "@/core/state/stored-values"

export interface MangaReaderChapter {
    /** Not unique, because another provider may use the same ID. */
    chapterId: string
    /** The number as the provider writes it, such as "12.5". */
    chapterNumber: string
    provider: string
    mediaId: number
}

/**
 * The chapter in the reader. While this is set, the reader is open on the manga's page, even after a restart. Changes
 * in other tabs have no effect.
 */
export const currentMangaChapterAtom = tabStoredAtom<MangaReaderChapter | undefined>(
    "tov-manga-chapter",
    undefined,
    (stored) => (isChapter(stored) ? stored : undefined),
)

export const useCurrentMangaChapter = () => useAtomValue(currentMangaChapterAtom)
export const useSetCurrentMangaChapter = () => useSetAtom(currentMangaChapterAtom)

function isChapter(stored: unknown): stored is MangaReaderChapter {
    return (
        isRecord(stored) &&
        isText(stored.chapterId) &&
        isText(stored.chapterNumber) &&
        isText(stored.provider) &&
        typeof stored.mediaId === "number"
    )
}
