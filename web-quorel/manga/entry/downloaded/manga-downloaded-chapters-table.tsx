import { Trash2 } from "lucide-react"
import { useMemo, useState } from "react"
import { useDeleteMangaDownloadedChapters } from "@/core/api/manga-download"
import type { MangaEntry } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { defineDataGridColumns } from "@/ui/data-grid/column-meta"
import { DataGrid } from "@/ui/data-grid/data-grid"
import { Button } from "@/ui/feedback/button"
import { countOf } from "@/ui/foundation/count-of"
import { Card } from "@/ui/layout/card"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { type MangaEntryDownloadedChapter, useMangaEntryDownloadedChapters } from "../../downloads/entry-download-data"
import { useSelectedMangaProvider } from "../../preferences/use-selected-manga-provider"
import { parseChapterNumber, parseDecimalChapterNumber } from "../../reader/chapter-numbers"
import { DownloadedMark, OpenChapterButton } from "../chapters/chapter-actions"
import { useOpenChapter } from "../chapters/use-open-chapter"
import { RowToggle } from "../row-toggle"
import { SelectedRowsAction } from "../selected-rows-action"

export interface MangaDownloadedChaptersTableProps {
    entry: MangaEntry
    data?: MangaDownloadData | null
}

/** The manga's downloaded and queued chapters from all sources. */
export function MangaDownloadedChaptersTable({ entry, data }: MangaDownloadedChaptersTableProps) {
    const hasDownloads = Object.keys({ ...data?.downloaded, ...data?.queued }).length > 0
    if (!hasDownloads) return null
    return <DownloadedChapters mediaId={entry.mediaId ?? 0} />
}

/**
 * A row with a unique `key`. The chapter ID isn't unique, because providers may use the same IDs, and a chapter may be
 * both downloaded and queued.
 */
type DownloadRow = MangaEntryDownloadedChapter & { key: string }

const compareChapters = (one: DownloadRow, other: DownloadRow) =>
    parseDecimalChapterNumber(one.chapterNumber) - parseDecimalChapterNumber(other.chapterNumber)

function DownloadedChapters({ mediaId }: { mediaId: number }) {
    const chapters = useMangaEntryDownloadedChapters()
    const rows: DownloadRow[] = useMemo(
        () =>
            chapters.map((chapter) => ({
                ...chapter,
                key: JSON.stringify([chapter.provider, chapter.chapterId, chapter.queued]),
            })),
        [chapters],
    )
    const [showsQueued, setShowsQueued] = useState(false)
    const shown = useMemo(() => (showsQueued ? rows.filter(({ queued }) => queued) : rows), [rows, showsQueued])

    const [rowSelection, setRowSelection] = useState<{ [key: string]: true }>({})
    const selected = rows.filter(({ key }) => rowSelection[key])
    const { selectedProvider } = useSelectedMangaProvider(mediaId)
    const { mutate: deleteChapters, isPending } = useDeleteMangaDownloadedChapters(mediaId, selectedProvider)
    // The chapters in the confirmation dialog. Not taken from `selected`, because confirming clears the selection while
    // the dialog is still fading out.
    const [toDelete, setToDelete] = useState<DownloadRow[]>([])
    const question = useConfirmationDialog({
        title: "Delete selected chapters",
        description: `${countOf(toDelete.length, "chapter")} will be deleted. This action cannot be undone.`,
        subject: (
            <SubjectNames
                names={toDelete.map(({ chapterNumber, provider }) => `Chapter ${chapterNumber}, ${provider}`)}
            />
        ),
        actionText: "Delete",
        actionIntent: "alert",
        onConfirm: () => {
            const downloadIds = toDelete.map(({ provider, chapterId, chapterNumber }) => ({
                mediaId,
                provider,
                chapterId,
                chapterNumber,
            }))
            deleteChapters({ downloadIds })
            setRowSelection({})
        },
    })

    return (
        <section ref={keepFocusInList} data-downloaded-chapter-list-container className="relative space-y-stack">
            <div className="flex min-h-9 flex-wrap items-center justify-between gap-3">
                <h2 className="font-semibold text-2xl">Downloaded chapters</h2>
                <SelectedRowsAction>
                    {selected.length > 0 && (
                        <Button
                            intent="alert-subtle"
                            leftIcon={<Trash2 />}
                            loading={isPending}
                            onClick={() => {
                                setToDelete(selected.toSorted(compareChapters))
                                question.open()
                            }}
                        >
                            Delete selected chapters ({selected.length})
                        </Button>
                    )}
                </SelectedRowsAction>
            </div>
            <Card className="p-4">
                <DataGrid
                    columns={useColumns(mediaId)}
                    data={shown}
                    toolbarContent={
                        <div className="md:ml-auto">
                            <RowToggle label="Show queued" value={showsQueued} onValueChange={setShowsQueued} />
                        </div>
                    }
                    hideColumns={HIDDEN_WHEN_NARROW}
                    initialState={{
                        pagination: { pageIndex: 0, pageSize: 10 },
                        sorting: [{ id: "number", desc: false }],
                    }}
                    rowSelectionPrimaryKey="key"
                    enableRowSelection={({ original }) => original.downloaded}
                    state={{ rowSelection }}
                    onRowSelectionChange={setRowSelection}
                />
            </Card>
            <ConfirmationDialog {...question} />
        </section>
    )
}

function useColumns(mediaId: number) {
    const openChapter = useOpenChapter(mediaId)
    return useMemo(
        () =>
            defineDataGridColumns<DownloadRow>(() => [
                {
                    id: "chapter",
                    header: "Chapter",
                    size: 120,
                    enableSorting: false,
                    accessorFn: ({ chapterNumber }) => `Chapter ${chapterNumber}`,
                },
                {
                    id: "number",
                    header: "Number",
                    size: 60,
                    accessorFn: ({ chapterNumber }) => parseChapterNumber(chapterNumber),
                    // Compares decimal numbers, because 10.1 and 10.2 are both shown as 10.
                    sortFn: (one, other) => compareChapters(one.original, other.original),
                },
                { accessorKey: "provider", header: "Provider", size: 90, enableSorting: false },
                {
                    accessorKey: "chapterId",
                    header: "Chapter ID",
                    size: 160,
                    enableSorting: false,
                    cell: ({ row }) => <span className="text-muted">{row.original.chapterId}</span>,
                },
                {
                    id: "_actions",
                    header: () => <span className="sr-only">Actions</span>,
                    size: 96,
                    enableSorting: false,
                    enableGlobalFilter: false,
                    cell: ({ row: { original } }) => (
                        <div className="flex items-center justify-end gap-1">
                            {original.queued ? (
                                <span className="px-1 text-muted text-xs">Queued</span>
                            ) : (
                                <>
                                    <DownloadedMark />
                                    <OpenChapterButton
                                        onClick={() =>
                                            openChapter({
                                                id: original.chapterId,
                                                chapter: original.chapterNumber,
                                                provider: original.provider,
                                            })
                                        }
                                    />
                                </>
                            )}
                        </div>
                    ),
                },
            ]),
        [openChapter],
    )
}

const HIDDEN_WHEN_NARROW = [
    { below: 1000, hide: ["chapterId", "number"] },
    { below: 600, hide: ["provider"] },
]
