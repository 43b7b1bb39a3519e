import { useState } from "react"
import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { RequestContent } from "@/ui/feedback/request-content"
import { MangaDownloadedChaptersTable } from "../downloaded/manga-downloaded-chapters-table"
import { ChapterArea, ChaptersPlaceholder } from "./chapter-area"
import { ChapterSource } from "./chapter-source"
import { EntryChapterReader } from "./entry-chapter-reader"
import { MissingSourceAlert } from "./missing-source-alert"
import { useMangaEntryChapterData } from "./use-manga-entry-chapter-data"

export interface MangaChapterListProps {
    mediaId: string
    entry: MangaEntry
    details?: MangaEntryDetails | null
    downloadData?: MangaDownloadData | null
    downloadDataLoading: boolean
}

/** A manga's chapters from the selected source, followed by its downloaded chapters from all sources. */
export function MangaChapterList({ mediaId, entry, downloadData, downloadDataLoading }: MangaChapterListProps) {
    const source = useMangaEntryChapterData(mediaId)
    const { selectedExtension, selectedFilters, selectedProvider } = source
    const [isMatching, setMatching] = useState(false)

    return (
        <div
            data-chapter-list-container
            data-selected-filters={JSON.stringify(selectedFilters)}
            data-selected-provider={JSON.stringify(selectedProvider)}
            className="min-w-0 space-y-section"
        >
            <RequestContent
                request={source.providerRequest}
                title="Your sources could not be loaded"
                placeholder={<ChaptersPlaceholder />}
                className="mt-0"
            >
                {() => (
                    <div className="space-y-stack">
                        <ChapterSource
                            mediaId={Number(mediaId)}
                            entry={entry}
                            source={source}
                            isMatching={isMatching}
                            onMatchingChange={setMatching}
                        />
                        {selectedExtension ? (
                            <ChapterArea
                                // Remount when the source changes, to clear the selected rows.
                                key={selectedProvider}
                                mediaId={Number(mediaId)}
                                entry={entry}
                                source={source}
                                downloadData={downloadData}
                                downloadDataLoading={downloadDataLoading}
                                onMatch={() => setMatching(true)}
                            />
                        ) : (
                            <MissingSourceAlert provider={selectedProvider} />
                        )}
                    </div>
                )}
            </RequestContent>
            <EntryChapterReader entry={entry} container={source.chapterContainer} />
            <MangaDownloadedChaptersTable entry={entry} data={downloadData} />
        </div>
    )
}
