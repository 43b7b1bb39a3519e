/*
 * Shows the highlights from `buildStatsHighlights` as a grid with up to four cards in a row. An
 * empty list renders nothing, and a highlight without detail leaves out that line. Labels serve as
 * keys and must be unique.
 */
import type { ComponentProps } from "react"
import { STAT_LABEL_CLASS } from "./stats-card"
import type { StatHighlight } from "./stats-highlights"

type StatHighlightsProps = ComponentProps<"div"> & { highlights: StatHighlight[] }

/**
 * Data marks and other attributes pass through, but the fixed `className` comes after `rest` and
 * replaces a passed one.
 */
export function StatHighlights({ highlights, ...rest }: StatHighlightsProps) {
    if (highlights.length === 0) return null
    return (
        <div {...rest} className="grid gap-4 sm:grid-cols-2 lg:grid-cols-4">
            {highlights.map((highlight) => (
                <StatHighlightCard key={highlight.label} {...highlight} />
            ))}
        </div>
    )
}

function StatHighlightCard({ label, value, detail }: StatHighlight) {
    return (
        <div className="space-y-1 rounded-xl border bg-paper p-4">
            <p className={STAT_LABEL_CLASS}>{label}</p>
            <p className="truncate font-semibold text-xl tabular-nums">{value}</p>
            {detail && <p className="text-muted text-sm tabular-nums">{detail}</p>}
        </div>
    )
}
