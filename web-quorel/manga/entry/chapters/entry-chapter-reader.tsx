import { useMemo } from "react"
import type { ChapterContainer, MangaEntry } from "@/core/records/manga"
import { ChapterReaderDrawer } from "../../places"
import { parseChapterNumber } from "../../reader/chapter-numbers"

interface EntryChapterReaderProps {
    entry: MangaEntry
    container: ChapterContainer | undefined
}

/**
 * The reader on a manga's page. It also works without chapters from a source, so that downloaded chapters can be read.
 */
export function EntryChapterReader({ entry, container }: EntryChapterReaderProps) {
    const chapterContainer = useMemo(
        () => container ?? { mediaId: entry.mediaId, chapters: [] },
        [container, entry.mediaId],
    )
    const chapterIdToNumbersMap = useMemo(
        () => new Map(chapterContainer.chapters?.map(({ id, chapter }) => [id ?? "", parseChapterNumber(chapter)])),
        [chapterContainer],
    )
    return (
        <ChapterReaderDrawer
            entry={entry}
            chapterContainer={chapterContainer}
            chapterIdToNumbersMap={chapterIdToNumbersMap}
        />
    )
}
