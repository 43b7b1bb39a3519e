import { useMemo, useState } from "react"
import { useGetMangaEntryDownloadedChapters } from "@/core/api/manga-chapters"
import type { ChapterContainer, MangaChapter, MangaEntry } from "@/core/records/manga"
import { OpenChapterButton } from "@/manga/entry/chapters/chapter-actions"
import { EntryChapterReader } from "@/manga/entry/chapters/entry-chapter-reader"
import { listUnreadChapters } from "@/manga/entry/chapters/unread-chapters"
import { useOpenChapter } from "@/manga/entry/chapters/use-open-chapter"
import { RowToggle } from "@/manga/entry/row-toggle"
import { parseChapterNumber } from "@/manga/reader/chapter-numbers"
import { useCurrentMangaChapter } from "@/manga/reader/current-chapter"
import { defineDataGridColumns } from "@/ui/data-grid/column-meta"
import { DataGrid } from "@/ui/data-grid/data-grid"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Card } from "@/ui/layout/card"

/** Lists a manga's downloaded chapters from all sources, and contains the reader. */
export function OfflineChapters({ entry }: { entry: MangaEntry }) {
    const request = useGetMangaEntryDownloadedChapters(entry.mediaId)
    const currentChapter = useCurrentMangaChapter()
    const [opened, setOpened] = useState<string>()
    // Get the provider from the current chapter, because the reader also opens without a click: after a reload, it
    // reopens at the same chapter.
    const provider = currentChapter?.mediaId === entry.mediaId ? currentChapter?.provider : opened
    if (provider !== opened) setOpened(provider)

    if (request.isLoading) return <LoadingSpinner />
    return (
        <>
            <RequestContent request={request} title="The chapters could not be loaded">
                {(containers) => <ChapterTable entry={entry} containers={containers} />}
            </RequestContent>
            <EntryChapterReader
                entry={entry}
                container={request.data?.find((container) => container.provider === provider)}
            />
        </>
    )
}

interface ChapterTableProps {
    entry: MangaEntry
    containers: ChapterContainer[]
}

function ChapterTable({ entry, containers }: ChapterTableProps) {
    const progress = entry.listData?.progress
    const chapters = useMemo(() => containers.flatMap((container) => container.chapters ?? []), [containers])
    const unread = useMemo(() => listUnreadChapters(chapters, progress), [chapters, progress])

    // Reset the filter whenever the list of unread chapters changes.
    const [choice, setChoice] = useState({ unread, showsUnread: unread.length > 0 })
    if (choice.unread !== unread) setChoice({ unread, showsUnread: unread.length > 0 })
    const { showsUnread } = choice

    const openChapter = useOpenChapter(entry.mediaId ?? 0)
    const columns = useMemo(
        () =>
            defineDataGridColumns<MangaChapter>(() => [
                { accessorKey: "title", header: "Name", size: 90 },
                { accessorKey: "provider", header: "Provider", size: 10, enableSorting: true },
                {
                    id: "number",
                    header: "Number",
                    size: 10,
                    enableSorting: true,
                    accessorFn: ({ chapter }) => parseChapterNumber(chapter),
                },
                {
                    id: "_actions",
                    header: () => <span className="sr-only">Actions</span>,
                    size: 5,
                    enableSorting: false,
                    enableGlobalFilter: false,
                    cell: ({ row }) => (
                        <div className="flex justify-end">
                            <OpenChapterButton onClick={() => openChapter(row.original)} />
                        </div>
                    ),
                },
            ]),
        [openChapter],
    )
    return (
        <Card className="p-4">
            <DataGrid
                columns={columns}
                data={showsUnread ? unread : chapters}
                toolbarContent={
                    <div className="md:ml-auto">
                        <RowToggle
                            label="Show unread"
                            value={showsUnread}
                            onValueChange={(value) => setChoice({ unread, showsUnread: value })}
                        />
                    </div>
                }
                hideColumns={[{ below: 600, hide: ["provider", "number"] }]}
                initialState={{
                    pagination: { pageIndex: 0, pageSize: 10 },
                    sorting: [{ id: "number", desc: false }],
                }}
            />
        </Card>
    )
}
