import { useCallback } from "react"
import type { MangaChapter } from "@/core/records/manga"
import { useSetCurrentMangaChapter } from "../../reader/current-chapter"

export function useOpenChapter(mediaId: number) {
    const setCurrentChapter = useSetCurrentMangaChapter()
    return useCallback(
        ({ id, chapter, provider }: MangaChapter) =>
            setCurrentChapter({ chapterId: id ?? "", chapterNumber: chapter ?? "", provider: provider ?? "", mediaId }),
        [setCurrentChapter, mediaId],
    )
}
