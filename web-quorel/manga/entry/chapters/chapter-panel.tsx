import { useStore } from "jotai"
import { useMemo } from "react"
import type { MangaChapter, MangaEntry } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { Button } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { Card } from "@/ui/layout/card"
import { useDownloadSelectedMangaChapters } from "../../downloads/entry-download-data"
import { useMangaChapterDownloadStatus } from "../../downloads/use-manga-chapter-download-status"
import { LOCAL_MANGA_PROVIDER } from "../../preferences/default-manga-provider"
import { mangaResumeLocationsAtom } from "../../reader/resume-locations"
import { RowToggle } from "../row-toggle"
import { SelectedRowsAction } from "../selected-rows-action"
import { ChapterGrid } from "./chapter-grid"
import { MangaDownloadSelectedChaptersButton } from "./manga-download-selected-chapters-button"
import { isNextChapter, listUnreadChapters, pickBegunVersion } from "./unread-chapters"
import { useChapterCommands } from "./use-chapter-commands"
import { useChapterRowSelection } from "./use-chapter-row-selection"
import type { MangaEntryChapterData } from "./use-manga-entry-chapter-data"
import { useOpenChapter } from "./use-open-chapter"

interface ChapterPanelProps {
    mediaId: number
    entry: MangaEntry
    source: MangaEntryChapterData
    chapters: MangaChapter[]
    downloadData: MangaDownloadData | null | undefined
    downloadDataLoading: boolean
}

export function ChapterPanel({
    mediaId,
    entry,
    source,
    chapters,
    downloadData,
    downloadDataLoading,
}: ChapterPanelProps) {
    const progress = entry.listData?.progress
    const unread = useMemo(() => listUnreadChapters(chapters, progress), [chapters, progress])
    const newestFirst = useMemo(() => chapters.toReversed(), [chapters])
    const [showsUnread, setShowsUnread] = useResettingState(unread.length, unread.length > 0)
    const [showsDownloaded, setShowsDownloaded] = useResettingState(mediaId, false)

    const openChapter = useOpenChapter(mediaId)
    const status = useMangaChapterDownloadStatus(downloadData, downloadDataLoading)
    const selection = useChapterRowSelection()
    const { downloadChapters, isSendingDownloadRequest } = useDownloadSelectedMangaChapters(mediaId)
    useChapterCommands(unread, openChapter)

    const { isChapterDownloaded, isChapterQueued } = status
    const shown = useMemo(() => {
        const listed = showsUnread ? unread : newestFirst
        return showsDownloaded
            ? listed.filter((chapter) => isChapterDownloaded(chapter) || isChapterQueued(chapter))
            : listed
    }, [showsUnread, unread, newestFirst, showsDownloaded, isChapterDownloaded, isChapterQueued])
    const [firstUnread] = unread
    const store = useStore()
    const continueReading = (next: MangaChapter) =>
        openChapter(pickBegunVersion(next, unread, store.get(mangaResumeLocationsAtom)[mediaId]))

    return (
        <section className="relative space-y-stack">
            <div data-chapter-list-header-container className="flex min-h-9 flex-wrap items-center gap-x-2 gap-y-3">
                <h2 className="mr-auto font-semibold text-2xl">Chapters</h2>
                <SelectedRowsAction data-chapter-list-bulk-actions-container>
                    <MangaDownloadSelectedChaptersButton
                        rowSelectedChapters={selection.rowSelectedChapters}
                        onDownloadSelected={(selected) => {
                            downloadChapters(selected)
                            selection.resetRowSelection()
                        }}
                    />
                </SelectedRowsAction>
                {firstUnread && (
                    <Button
                        disabled={!isNextChapter(firstUnread, progress)}
                        onClick={() => continueReading(firstUnread)}
                    >
                        {progress ? "Continue reading" : "Start reading"}
                    </Button>
                )}
            </div>
            <Card className="p-4">
                <ChapterGrid
                    chapters={shown}
                    extension={source.selectedExtension}
                    status={status}
                    selection={selection}
                    isSendingDownloadRequest={isSendingDownloadRequest}
                    onDownload={useLatestCallback((chapter: MangaChapter) => downloadChapters([chapter]))}
                    onOpen={openChapter}
                    toolbarContent={
                        <div
                            data-chapter-list-bulk-actions-checkboxes-container
                            className="flex flex-wrap gap-2 md:ml-auto"
                        >
                            <RowToggle label="Show unread" value={showsUnread} onValueChange={setShowsUnread} />
                            {source.selectedProvider !== LOCAL_MANGA_PROVIDER && (
                                <RowToggle
                                    label="Show downloaded"
                                    value={showsDownloaded}
                                    onValueChange={setShowsDownloaded}
                                />
                            )}
                        </div>
                    }
                />
            </Card>
        </section>
    )
}
