import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Select } from "@/ui/fields/select"
import { ChapterGrid } from "./chapter-grid"
import { isNextChapter, listUnreadChapters } from "./unread-chapters"
import { useMangaEntryChapterData } from "./use-manga-entry-chapter-data"
import { useOpenChapter } from "./use-open-chapter"

export interface MangaChapterListProps {
    mediaId: string
    entry: MangaEntry
    details?: MangaEntryDetails | null
    downloadData?: MangaDownloadData | null
    downloadDataLoading: boolean
}

/** A manga's chapters, from a source of the user's choice. */
export function MangaChapterList({ mediaId, entry }: MangaChapterListProps) {
    const id = Number(mediaId)
    const source = useMangaEntryChapterData(mediaId)
    const openChapter = useOpenChapter(id)
    const progress = entry.listData?.progress
    const chapters = source.chapterContainer?.chapters ?? []
    const [firstUnread] = listUnreadChapters(chapters, progress)

    if (source.providerExtensionsLoading) return <LoadingSpinner />
    return (
        <div data-chapter-list-container className="space-y-stack">
            <Select
                leftAddon="Source"
                options={source.providerOptions}
                value={source.selectedProvider ?? ""}
                onValueChange={(provider) => source.setSelectedProvider({ mId: id, provider })}
            />
            <div className="flex items-center justify-between gap-4">
                <h2 className="font-semibold text-2xl">Chapters</h2>
                {firstUnread && (
                    <Button disabled={!isNextChapter(firstUnread, progress)} onClick={() => openChapter(firstUnread)}>
                        {progress ? "Continue reading" : "Start reading"}
                    </Button>
                )}
            </div>
            {source.chapterContainerLoading ? (
                <LoadingSpinner />
            ) : chapters.length > 0 ? (
                <ChapterGrid chapters={chapters.toReversed()} onOpen={openChapter} />
            ) : (
                <LuffyError title="No chapters found">Try another source</LuffyError>
            )}
        </div>
    )
}
