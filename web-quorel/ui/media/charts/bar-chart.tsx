/*
 * Draws the bars of each category inside `CartesianChart`, side by side, stacked or as shares of a
 * whole. The flags are first turned into a stack id, a stack offset, an axis formatter and corner
 * radii.
 */
import { Bar, type BarProps, BarChart as RechartsBarChart } from "recharts"
import { CartesianChart, type CartesianChartProps } from "@/ui/media/charts/cartesian-chart"

export interface BarChartProps<Row extends object> extends CartesianChartProps<Row> {
    stack?: boolean
    /** Direction in which the bars are lined up. With "horizontal", the bars themselves are upright. */
    layout?: "horizontal" | "vertical"
    /** Whether to stack each row's values as shares of 100 %. */
    relative?: boolean
    radius?: BarProps["radius"]
}

export function BarChart<Row extends object>({
    stack = false,
    layout = "horizontal",
    relative = false,
    radius,
    ...chart
}: BarChartProps<Row>) {
    const isUpright = layout === "horizontal"
    // Shares need a common stack, so `relative` stacks even if `stack` is false: 80 and 20 become
    // 0.8 and 0.2.
    const isStacked = stack || relative
    // Corners go clockwise from the top left. The two away from the baseline are rounded: at the
    // top of upright bars, at the right of lying ones. Stacked bars get 0 instead, so that
    // segments join without notches.
    const freeEndRadius: BarProps["radius"] = isUpright ? [4, 4, 0, 0] : [0, 4, 4, 0]

    return (
        <CartesianChart
            {...chart}
            Chart={RechartsBarChart}
            layout={layout}
            stackOffset={relative ? "expand" : undefined}
            axisFormatter={relative && isUpright ? formatShare : undefined}
            cursor={{ fill: "var(--gray)", fillOpacity: 0.05, stroke: "none" }}
            drawSeries={({ category, color, isAnimationActive }) => (
                <Bar
                    key={category}
                    dataKey={category}
                    name={category}
                    fill={color}
                    isAnimationActive={isAnimationActive}
                    stackId={isStacked ? "all" : undefined}
                    radius={radius ?? (isStacked ? 0 : freeEndRadius)}
                />
            )}
        />
    )
}

/**
 * The number axis of an expanded stack runs from 0 to 1, so 0.5 becomes "50 %".
 */
function formatShare(share: number): string {
    return `${share * 100} %`
}
