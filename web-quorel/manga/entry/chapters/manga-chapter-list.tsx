import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { MangaDownloadedChaptersTable } from "../downloaded/manga-downloaded-chapters-table"
import { ChapterArea } from "./chapter-area"
import { ChapterFilters } from "./chapter-filters-row"
import { ChapterSource } from "./chapter-source"
import { MissingSourceAlert } from "./missing-source-alert"
import { useMangaEntryChapterData } from "./use-manga-entry-chapter-data"

export interface MangaChapterListProps {
    mediaId: string
    entry: MangaEntry
    details?: MangaEntryDetails | null
    downloadData?: MangaDownloadData | null
    downloadDataLoading: boolean
}

/** A manga's chapters, from a source of the user's choice, and those that the server has. */
export function MangaChapterList({ mediaId, entry, downloadData, downloadDataLoading }: MangaChapterListProps) {
    const source = useMangaEntryChapterData(mediaId)
    const { selectedExtension, selectedFilters, selectedProvider } = source

    if (source.providerExtensionsLoading) return <LoadingSpinner />
    return (
        <div
            data-chapter-list-container
            data-selected-filters={JSON.stringify(selectedFilters)}
            data-selected-provider={JSON.stringify(selectedProvider)}
            className="min-w-0 space-y-section"
        >
            <div className="space-y-stack">
                <ChapterSource mediaId={Number(mediaId)} entry={entry} source={source} />
                {!selectedExtension && <MissingSourceAlert provider={selectedProvider} />}
                <ChapterFilters mediaId={Number(mediaId)} source={source} />
                <ChapterArea
                    // What is ticked at one source means nothing to another.
                    key={selectedProvider}
                    mediaId={Number(mediaId)}
                    entry={entry}
                    source={source}
                    downloadData={downloadData}
                    downloadDataLoading={downloadDataLoading}
                />
            </div>
            <MangaDownloadedChaptersTable entry={entry} data={downloadData} />
        </div>
    )
}
