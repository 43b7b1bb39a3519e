import { useAtom } from "jotai"
import { useMemo } from "react"
import { createLogger } from "@/core/browser/logger"
import type { ChapterContainer } from "@/core/records/manga"
import { useMangaEntryDownloadedChapters } from "@/manga/downloads/entry-download-data"
import { currentMangaChapterAtom, type MangaReaderChapter } from "../current-chapter"
import { type ChapterDirection, findAdjacentChapter } from "./adjacent-chapter"

const log = createLogger("handle-chapter-reader")

/** Returns the chapters before and after the open one, and a function to open them. */
export function useChapterReaderNavigation(
    mediaId: number | null | undefined,
    chapterContainer: ChapterContainer | null | undefined,
) {
    const [openChapter, setOpenChapter] = useAtom(currentMangaChapterAtom)
    const downloaded = useMangaEntryDownloadedChapters()
    const listed = chapterContainer?.chapters

    const { previousChapter, nextChapter } = useMemo(() => {
        const find = (which: ChapterDirection): MangaReaderChapter | undefined => {
            if (!mediaId || !openChapter) return
            const found = findAdjacentChapter(which, openChapter, { listed: listed ?? [], downloaded })
            if (!found) return
            const { chapterId, chapterNumber, provider } = found
            return { chapterId, chapterNumber, provider, mediaId }
        }
        return { previousChapter: find("previous"), nextChapter: find("next") }
    }, [mediaId, openChapter, listed, downloaded])

    return {
        previousChapter,
        nextChapter,
        goToChapter(which: ChapterDirection) {
            const chapter = which === "next" ? nextChapter : previousChapter
            if (!chapter) return
            log.info(`Going to ${which} chapter`, chapter)
            setOpenChapter(chapter)
        },
    }
}
