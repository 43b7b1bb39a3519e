/*
 * Renders rows as a numbered list with a progress bar for each. The rank is simply the position in
 * `rows`, so the caller must sort them beforehand, and the row ids serve as keys and must be
 * unique.
 */
import { ProgressBar } from "@/ui/feedback/progress-bar"
import type { RankedRowData } from "./stats-rows"

export function RankedRows({ rows }: { rows: RankedRowData[] }) {
    return (
        <ol className="grid gap-x-10 gap-y-6 md:grid-cols-2">
            {rows.map((row, index) => (
                <RankedRow key={row.id} rank={index + 1} row={row} />
            ))}
        </ol>
    )
}

function RankedRow({ rank, row }: { rank: number; row: RankedRowData }) {
    // Relative to the largest count, not to the total: counts of 8 and 2 give shares of 100 and
    // 25. The check avoids a division by zero.
    const share = row.maxCount > 0 ? Math.round((row.count / row.maxCount) * 100) : 0
    return (
        <li className="flex min-w-0 gap-3 tabular-nums">
            <span className="w-5 shrink-0 text-right text-muted text-sm">{rank}</span>
            <div className="min-w-0 grow space-y-1.5">
                <div className="flex items-baseline justify-between gap-3">
                    <span className="truncate font-semibold text-sm">{row.name}</span>
                    <span className="shrink-0 text-muted text-xs">{row.valueLabel}</span>
                </div>
                <ProgressBar aria-label={row.name} size="xs" value={share} indicatorClass="duration-500" />
                {row.meta && <p className="text-muted text-xs">{row.meta}</p>}
            </div>
        </li>
    )
}
