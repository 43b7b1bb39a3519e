import { useAtomValue, useSetAtom } from "jotai"
import { tabStoredAtom } from "@/core/state/stored-atom"
import { isRecord, isText } from "@/core/state/stored-values"

export interface MangaReaderChapter {
    /** Unique only within the provider. */
    chapterId: string
    /** The number as the provider writes it, such as "12.5". */
    chapterNumber: string
    provider: string
    mediaId: number
}

/**
 * The chapter in the reader. The reader is open on the manga's page while this is set, even after a restart. Each tab
 * has its own value.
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
