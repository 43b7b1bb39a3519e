import { type ReactNode, useMemo } from "react"
import type { Extension } from "@/core/records/extension"
import type { MangaChapter } from "@/core/records/manga"
import { defineDataGridColumns } from "@/ui/data-grid/column-meta"
import { DataGrid } from "@/ui/data-grid/data-grid"
import { languageOf } from "@/ui/media/media-text"
import { parseChapterNumber } from "../../reader/chapter-numbers"
import { ChapterActions, type ChapterActionsProps } from "./chapter-actions"
import { getLanguageName } from "./chapter-filters"
import type { useChapterRowSelection } from "./use-chapter-row-selection"

interface ChapterGridProps extends ChapterActionsProps {
    chapters: MangaChapter[]
    extension: Extension | undefined
    selection: ReturnType<typeof useChapterRowSelection>
    toolbarContent: ReactNode
}

const HIDDEN_WHEN_NARROW = [
    { below: 800, hide: ["number"] },
    { below: 600, hide: ["scanlator", "language"] },
]

const SCANLATOR_COLUMN = { accessorKey: "scanlator", header: "Scanlator", size: 88 } as const
const LANGUAGE_COLUMN = {
    id: "language",
    header: "Language",
    size: 84,
    accessorFn: ({ language }: MangaChapter) => getLanguageName(language ?? ""),
}

export function ChapterGrid({ chapters, extension, selection, toolbarContent, ...props }: ChapterGridProps) {
    const { supportsMultiScanlator, supportsMultiLanguage } = extension?.settings ?? {}
    const { status, isSendingDownloadRequest, onDownload, onOpen } = props
    const columns = useMemo(() => {
        const actions = { status, isSendingDownloadRequest, onDownload, onOpen }
        return defineDataGridColumns<MangaChapter>(() => [
            {
                accessorKey: "title",
                header: "Name",
                size: 170,
                enableSorting: false,
                cell: ({ row }) => (
                    <ChapterName
                        title={row.original.title}
                        release={[
                            supportsMultiScanlator && row.original.scanlator,
                            supportsMultiLanguage && getLanguageName(row.original.language ?? ""),
                        ]}
                    />
                ),
            },
            ...(supportsMultiScanlator ? [SCANLATOR_COLUMN] : []),
            ...(supportsMultiLanguage ? [LANGUAGE_COLUMN] : []),
            { id: "number", header: "Number", size: 70, accessorFn: ({ chapter }) => parseChapterNumber(chapter) },
            {
                id: "_actions",
                header: () => <span className="sr-only">Actions</span>,
                size: 96,
                enableSorting: false,
                enableGlobalFilter: false,
                cell: ({ row }) => <ChapterActions {...actions} chapter={row.original} />,
            },
        ])
    }, [supportsMultiScanlator, supportsMultiLanguage, status, isSendingDownloadRequest, onDownload, onOpen])

    return (
        <div className="@container">
            <DataGrid
                columns={columns}
                data={chapters}
                toolbarContent={toolbarContent}
                hideColumns={HIDDEN_WHEN_NARROW}
                initialState={{ pagination: { pageIndex: 0, pageSize: 10 } }}
                rowSelectionPrimaryKey="id"
                enableRowSelection={({ original }) =>
                    !status.isChapterDownloaded(original) && !status.isChapterQueued(original)
                }
                // Without this, `onRowSelect` wouldn't report selected chapters that a filter hides.
                enablePersistentRowSelection
                state={{ rowSelection: selection.rowSelection }}
                onRowSelectionChange={selection.setRowSelection}
                onRowSelect={selection.onRowSelectionChange}
            />
        </div>
    )
}

interface ChapterNameProps {
    title: MangaChapter["title"]
    /** Scanlator and language. Falsy entries aren't shown. */
    release: unknown[]
}

/**
 * A chapter's title. If the table is too narrow for the scanlator and language columns, both are shown below the title.
 */
function ChapterName({ title, release }: ChapterNameProps) {
    return (
        <>
            <span lang={languageOf(title)} className="line-clamp-2 whitespace-normal">
                {title}
            </span>
            <span className="block truncate text-muted text-xs @min-[600px]:hidden">
                {release.filter(Boolean).join(" · ")}
            </span>
        </>
    )
}
