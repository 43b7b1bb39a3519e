import type { MangaEntry } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { ChapterPanel } from "./chapter-panel"
import type { MangaEntryChapterData } from "./use-manga-entry-chapter-data"

export interface ChapterAreaProps {
    mediaId: number
    entry: MangaEntry
    source: MangaEntryChapterData
    downloadData: MangaDownloadData | null | undefined
    downloadDataLoading: boolean
    onMatch: () => void
}

/** What the source has of the manga. */
export function ChapterArea({ onMatch, ...props }: ChapterAreaProps) {
    const { source } = props
    // As high as a page of chapters, which then pushes nothing away.
    if (source.chapterContainerLoading) return <LoadingSpinner containerClass="h-160" />
    if (source.chapterContainerError) {
        return (
            <LuffyError title="No chapters found">
                <Button intent="gray-subtle" onClick={onMatch}>
                    Manual match
                </Button>
            </LuffyError>
        )
    }
    const chapters = source.chapterContainer?.chapters
    if (!chapters) return null
    if (chapters.length === 0) return <LuffyError title="No chapters found">Try another source</LuffyError>
    return <ChapterPanel {...props} chapters={chapters} />
}
