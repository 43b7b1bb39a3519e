/*
 * Shows the totals of one scan above the list of its files. The search runs here once, and its
 * result feeds both the match counts and the list.
 */
import { useMemo } from "react"
import type { ScanSummary } from "@/core/records/scan-summary"
import { Card } from "@/ui/layout/card"
import { ScanSummaryList } from "./scan-summary-list"
import { hasText, searchSummary } from "./scan-summary-search"

export function ScanSummaryCard({ summary, search }: { summary: ScanSummary; search: string }) {
    // The search builds new arrays, so without the memo the list would also recompute its rows on
    // each render.
    const found = useMemo(() => searchSummary(summary, search), [summary, search])
    // Totals come from the whole scan and stay the same during a search; only the counts in
    // brackets follow `found`.
    const mediaCount = summary.groups?.length ?? 0
    const unmatchedCount = summary.unmatchedFiles?.length ?? 0
    const countMatches = (count: number) =>
        hasText(search) && <span className="text-muted text-xs"> ({count} matching)</span>

    return (
        <Card className="p-4 tabular-nums md:p-6">
            <p>
                Tovarin successfully scanned {mediaCount} media
                {countMatches(found.groups.length)}
            </p>
            {unmatchedCount > 0 && (
                <p className="text-orange-300">
                    {unmatchedCount} file{unmatchedCount > 1 ? "s were " : " was "}not matched
                    {countMatches(found.unmatchedFiles.length)}
                </p>
            )}
            <ScanSummaryList found={found} search={search} />
        </Card>
    )
}
