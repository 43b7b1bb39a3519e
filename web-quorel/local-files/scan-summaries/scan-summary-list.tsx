import { useMemo, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { PageList } from "@/ui/layout/page-list"
import { ScanSummaryFileRow } from "./scan-summary-file"
import { ScanSummaryMedia } from "./scan-summary-media"
import { listRows, type SummaryRow, UNMATCHED } from "./scan-summary-rows"
import { type FoundFiles, hasText } from "./scan-summary-search"

/** Estimated row heights in pixels, used until a row has been measured. */
const USUAL_HEIGHTS: Record<SummaryRow["kind"], number> = { heading: 60, group: 164, file: 36 }

/** The files of a scan. Only the rows near the viewport are rendered. */
export function ScanSummaryList({ found, search }: { found: FoundFiles; search: string }) {
    const [openGroups, setOpenGroups] = useState<ReadonlySet<string>>(new Set())
    // Path of the expanded file in each group.
    const [openFiles, setOpenFiles] = useState<Readonly<Record<string, string | undefined>>>({})
    // Expand all groups during a search, so that the matching files are visible.
    const isSearching = hasText(search)
    const rows = useMemo(
        () => listRows(found, (groupKey) => isSearching || openGroups.has(groupKey)),
        [found, isSearching, openGroups],
    )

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
        <PageList items={rows} keyOf={keyOf} usualRowHeight={({ kind }) => USUAL_HEIGHTS[kind]}>
            {(row, index) => <div className={spaceRow(row, rows[index - 1], rows[index + 1])}>{draw(row)}</div>}
        </PageList>
    )
}

const keyOf = ({ key }: SummaryRow) => key

function spaceRow(row: SummaryRow, before?: SummaryRow, after?: SummaryRow): string {
    if (row.kind === "group") return cn("py-4", before?.kind !== "heading" && "border-t")
    // Indent an anime's files to align them with the text next to its cover.
    const isOfMedia = row.kind === "file" && row.groupKey !== UNMATCHED
    return cn(isOfMedia && "sm:pl-22", isOfMedia && after?.kind === "group" && "pb-4")
}
