import { BookOpen } from "lucide-react"
import { useMemo } from "react"
import type { MangaChapter } from "@/core/records/manga"
import { defineDataGridColumns } from "@/ui/data-grid/column-meta"
import { DataGrid } from "@/ui/data-grid/data-grid"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { parseChapterNumber } from "../../reader/chapter-numbers"

interface ChapterGridProps {
    chapters: MangaChapter[]
    onOpen: (chapter: MangaChapter) => void
}

export function ChapterGrid({ chapters, onOpen }: ChapterGridProps) {
    const columns = useMemo(
        () =>
            defineDataGridColumns<MangaChapter>(() => [
                { accessorKey: "title", header: "Name" },
                { id: "number", header: "Number", accessorFn: ({ chapter }) => parseChapterNumber(chapter), size: 20 },
                {
                    id: "_actions",
                    size: 10,
                    enableSorting: false,
                    enableGlobalFilter: false,
                    cell: ({ row }) => (
                        <NamedIconButton
                            label="Read"
                            icon={<BookOpen />}
                            size="sm"
                            intent="gray-basic"
                            onClick={() => onOpen(row.original)}
                        />
                    ),
                },
            ]),
        [onOpen],
    )
    return (
        <DataGrid
            columns={columns}
            data={chapters}
            initialState={{ pagination: { pageIndex: 0, pageSize: 10 } }}
            rowSelectionPrimaryKey="id"
        />
    )
}
