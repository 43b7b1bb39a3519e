/*
 * Offers two cards that plot title counts, one with bars and one with an area. Both take points in
 * the order they come, share the settings in `TITLES` and pass the remaining props to the card.
 */
import { AreaChart } from "@/ui/media/charts/area-chart"
import { BarChart } from "@/ui/media/charts/bar-chart"
import type { ChartColor } from "@/ui/media/charts/chart-colors"
import { StatsCard, type StatsCardProps } from "./stats-card"
import type { TitlesPoint } from "./stats-series"

type TitlesChartProps = Omit<StatsCardProps, "children"> & {
    data: TitlesPoint[]
    /**
     * Goes to the chart, while `className` goes to the card around it.
     */
    chartClass?: string
}

/**
 * `index` and `categories` name the fields of `TitlesPoint`, so renaming one there needs the same
 * change here.
 */
const TITLES: { index: "name"; categories: "Titles"[]; colors: ChartColor[]; yAxisWidth: number } = {
    index: "name",
    categories: ["Titles"],
    colors: ["blue"],
    yAxisWidth: 40,
}

/** Bar chart with the number of titles in each category. Renders nothing without data. */
export function TitlesBarCard({ data, chartClass, ...card }: TitlesChartProps) {
    if (data.length === 0) return null
    return (
        <StatsCard {...card}>
            <BarChart {...TITLES} data={data} showLegend={false} allowDecimals={false} className={chartClass} />
        </StatsCard>
    )
}

export function TitlesAreaCard({ data, chartClass, ...card }: TitlesChartProps) {
    if (data.length === 0) return null
    // Counts are whole numbers, so the axis is told to leave out decimals.
    return (
        <StatsCard {...card}>
            <AreaChart
                {...TITLES}
                data={data}
                curveType="linear"
                showDots={false}
                showLegend={false}
                allowDecimals={false}
                className={chartClass}
            />
        </StatsCard>
    )
}
