/*
 * Draws the status slices as a donut with a legend below, and renders nothing without slices. The
 * legend adds the count to each name, as in "Dropped (12)". The description is fixed here, so the
 * props leave it out.
 */
import { DonutChart } from "@/ui/media/charts/donut-chart"
import { Legend } from "@/ui/media/charts/legend"
import { StatsCard, type StatsCardProps } from "./stats-card"
import type { StatusSlice } from "./stats-series"
import { formatCount } from "./stats-texts"

type StatusDonutCardProps = Omit<StatsCardProps, "description" | "children"> & { data: StatusSlice[] }

export function StatusDonutCard({ data, ...rest }: StatusDonutCardProps) {
    if (data.length === 0) return null
    // Follows the order of `data`, as do the legend's categories, so the two lists line up index
    // by index.
    const colors = data.map(({ color }) => color)
    return (
        <StatsCard {...rest} description="Title count by current list status">
            <DonutChart data={data} index="name" category="count" variant="donut" colors={colors} />
            <Legend
                className="justify-center"
                categories={data.map(({ name, count }) => `${name} (${formatCount(count)})`)}
                colors={colors}
            />
        </StatsCard>
    )
}
