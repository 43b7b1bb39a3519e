/*
 * Wraps `RankedRows` in a titled card and renders nothing for an empty list, so callers can pass
 * rows without checking them.
 */
import { RankedRows } from "./ranked-rows"
import { StatsCard, type StatsCardProps } from "./stats-card"
import type { RankedRowData } from "./stats-rows"

type RankedRowsCardProps = Omit<StatsCardProps, "children"> & { rows: RankedRowData[] }

export function RankedRowsCard({ rows, ...card }: RankedRowsCardProps) {
    if (rows.length === 0) return null
    return (
        <StatsCard {...card}>
            <RankedRows rows={rows} />
        </StatsCard>
    )
}
