import { useWindowVirtualizer } from "@tanstack/react-virtual"
import { useCallback, useLayoutEffect, useMemo, useRef, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { ScanSummaryFileRow } from "./scan-summary-file"
import { ScanSummaryMedia } from "./scan-summary-media"
import { listRows, type SummaryRow, UNMATCHED } from "./scan-summary-rows"
import { type FoundFiles, isSearch } from "./scan-summary-search"

/** Until a row has been measured. */
const USUAL_HEIGHTS: Record<SummaryRow["kind"], number> = { heading: 60, group: 164, file: 36 }

/** The files of a scan, of which only those near the view are in the page. */
export function ScanSummaryList({ found, search }: { found: FoundFiles; search: string }) {
    const [openGroups, setOpenGroups] = useState<ReadonlySet<string>>(new Set())
    const [openFiles, setOpenFiles] = useState<Readonly<Record<string, string | undefined>>>({})
    // What was found is in its files: a search holds every group open.
    const isSearching = isSearch(search)
    const rows = useMemo(
        () => listRows(found, (groupKey) => isSearching || openGroups.has(groupKey)),
        [found, isSearching, openGroups],
    )

    const list = useRef<HTMLDivElement>(null)
    const [scrollMargin, setScrollMargin] = useState(0)
    const virtualizer = useWindowVirtualizer({
        count: rows.length,
        // Another function would have every row's place computed anew, at each step of scrolling.
        getItemKey: useCallback((index: number) => rows[index]?.key ?? index, [rows]),
        estimateSize: (index) => USUAL_HEIGHTS[rows[index]?.kind ?? "file"],
        overscan: 6,
        scrollMargin,
    })

    // What is above the list may have grown since it was last drawn.
    useLayoutEffect(() => {
        if (list.current) setScrollMargin(Math.round(list.current.getBoundingClientRect().top + window.scrollY))
    })

    function toggleGroup(groupKey: string) {
        const next = new Set(openGroups)
        if (!next.delete(groupKey)) next.add(groupKey)
        setOpenGroups(next)
    }

    function draw(row: SummaryRow) {
        if (row.kind === "heading") return <h2 className="pt-6 pb-3 font-semibold text-lg leading-6">{row.text}</h2>
        const { groupKey } = row
        if (row.kind === "group") {
            const toggle = isSearching ? undefined : () => toggleGroup(groupKey)
            return <ScanSummaryMedia group={row.group} isOpen={row.isOpen} onToggle={toggle} />
        }
        const { file } = row
        return (
            <ScanSummaryFileRow
                file={file}
                search={search}
                isOpen={openFiles[groupKey] === file.path}
                onOpenChange={(isOpen) => setOpenFiles({ ...openFiles, [groupKey]: isOpen ? file.path : undefined })}
            />
        )
    }

    return (
        <div ref={list} className="relative" style={{ height: virtualizer.getTotalSize() }}>
            {virtualizer.getVirtualItems().map(({ key, index, start }) => {
                const row = rows[index]
                if (!row) return null
                return (
                    <div
                        key={key}
                        ref={virtualizer.measureElement}
                        data-index={index}
                        className={cn("absolute inset-x-0 top-0", spaceRow(row, rows[index - 1], rows[index + 1]))}
                        style={{ translate: `0 ${start - scrollMargin}px` }}
                    >
                        {draw(row)}
                    </div>
                )
            })}
        </div>
    )
}

function spaceRow(row: SummaryRow, before?: SummaryRow, after?: SummaryRow): string {
    if (row.kind === "group") return cn("py-4", before?.kind !== "heading" && "border-t")
    // Below the text of their media.
    const isOfMedia = row.kind === "file" && row.groupKey !== UNMATCHED
    return cn(isOfMedia && "sm:pl-22", isOfMedia && after?.kind === "group" && "pb-4")
}
