import { describeRequestError, FailedRequest } from "@/core/api/request-errors"
import type { MangaEntry } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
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

/** The chapters from the selected source, or a message if there are none. */
export function ChapterArea({ onMatch, ...props }: ChapterAreaProps) {
    const { chapterRequest, chapterContainer } = props.source
    const chapters = chapterContainer?.chapters
    return (
        <RequestContent
            request={chapterRequest}
            title="No chapters found"
            placeholder={<ChaptersPlaceholder />}
            explanation={<SourceFailure error={chapterRequest.error} onMatch={onMatch} />}
        >
            {() =>
                chapters?.length ? (
                    <ChapterPanel {...props} chapters={chapters} />
                ) : (
                    <LuffyError title="No chapters found">Try another source</LuffyError>
                )
            }
        </RequestContent>
    )
}

/**
 * About as tall as the table of chapters, to avoid a layout shift. The spinner is near the top, because the middle may
 * be outside the viewport.
 */
export function ChaptersPlaceholder() {
    return <LoadingSpinner containerClass="h-160 justify-start pt-12" />
}

function SourceFailure({ error, onMatch }: { error: Error | null; onMatch: () => void }) {
    return (
        <>
            <p className="wrap-anywhere mb-4 text-muted-highlight text-sm">
                {describeRequestError(error instanceof FailedRequest ? error.body : undefined)}
            </p>
            <Button intent="gray-subtle" onClick={onMatch}>
                Manual match
            </Button>
        </>
    )
}
