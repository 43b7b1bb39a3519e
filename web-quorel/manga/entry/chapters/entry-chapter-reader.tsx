import { useMemo } from "react"
import type { ChapterContainer, MangaEntry } from "@/core/records/manga"
import { ChapterReaderDrawer } from "../../places"
import { parseChapterNumber } from "../../reader/chapter-numbers"

interface EntryChapterReaderProps {
    entry: MangaEntry
    container: ChapterContainer | undefined
}

/** The reader of a manga's page. What the server has downloaded can be read without a source, too. */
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
