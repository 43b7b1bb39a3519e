/*
 * Draws a filled line for each category. `CartesianChart` builds the axes, grid, tooltip and
 * legend and calls `drawSeries` with a category and its color; the options destructured here shape
 * the resulting `Area`, and the remaining props travel on through `...chart`.
 */
import { Area, linearGradient, AreaChart as RechartsAreaChart } from "recharts"
import {
    CartesianChart,
    type CartesianChartProps,
    type CurveType,
    POINT_CURSOR,
} from "@/ui/media/charts/cartesian-chart"

export interface AreaChartProps<Row extends object> extends CartesianChartProps<Row> {
    /**
     * Areas with the same `stackId` are piled up, so 50 and 50 reach 100. Without it, they overlap
     * from a common baseline.
     */
    stack?: boolean
    curveType?: CurveType
    /** Whether to connect the points before and after missing values. */
    connectNulls?: boolean
    angledLabels?: boolean
    /** Whether the fill fades toward the bottom. */
    showGradient?: boolean
    showDots?: boolean
}

/**
 * Holds no color, because the series supplies it next to this definition. The stops carry their
 * own opacity, so `fillOpacity` stays 1 with the gradient and is 0.3 for a plain fill.
 */
const FADE_DOWN = linearGradient({
    stops: [
        { offset: 0.05, opacity: 0.2 },
        { offset: 0.95, opacity: 0 },
    ],
})

export function AreaChart<Row extends object>({
    stack = false,
    curveType = "linear",
    connectNulls = false,
    showGradient = true,
    showDots = true,
    ...chart
}: AreaChartProps<Row>) {
    return (
        <CartesianChart
            {...chart}
            Chart={RechartsAreaChart}
            cursor={POINT_CURSOR}
            drawSeries={({ category, color, isAnimationActive }) => (
                <Area
                    key={category}
                    dataKey={category}
                    name={category}
                    type={curveType}
                    stroke={color}
                    strokeWidth={2}
                    fill={showGradient ? { color, definition: FADE_DOWN } : color}
                    fillOpacity={showGradient ? 1 : 0.3}
                    dot={showDots}
                    isAnimationActive={isAnimationActive}
                    stackId={stack ? "all" : undefined}
                    connectNulls={connectNulls}
                />
            )}
        />
    )
}
