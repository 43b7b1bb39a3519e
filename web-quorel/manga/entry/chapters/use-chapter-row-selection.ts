import { useState } from "react"
import type { MangaChapter } from "@/core/records/manga"

const NO_ROWS: { [chapterId: string]: true } = {}
const NO_CHAPTERS: MangaChapter[] = []

/** Returns the chapters that are selected in a grid, and functions to change the selection. */
export function useChapterRowSelection() {
    const [rowSelection, setRowSelection] = useState(NO_ROWS)
    const [rowSelectedChapters, setSelectedChapters] = useState(NO_CHAPTERS)
    return {
        rowSelection,
        setRowSelection,
        rowSelectedChapters,
        setSelectedChapters,
        onRowSelectionChange: ({ data }: { data: MangaChapter[] }) => setSelectedChapters(data),
        resetRowSelection() {
            setRowSelection(NO_ROWS)
            setSelectedChapters(NO_CHAPTERS)
        },
    }
}
