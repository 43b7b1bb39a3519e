/*
 * Draws an unfilled line for each category inside `CartesianChart`, which supplies the color and
 * the animation setting for each one. Only the curve's shape and the treatment of gaps are decided
 * here; the data points get no dots.
 */
import { Line, LineChart as RechartsLineChart } from "recharts"
import {
    CartesianChart,
    type CartesianChartProps,
    type CurveType,
    POINT_CURSOR,
} from "@/ui/media/charts/cartesian-chart"

export interface LineChartProps<Row extends object> extends CartesianChartProps<Row> {
    curveType?: CurveType
    /** Whether to connect the points before and after missing values. */
    connectNulls?: boolean
    /**
     * Not read here: it passes through `...chart` to `CartesianChart`, which tilts the x-axis
     * labels.
     */
    angledLabels?: boolean
}

export function LineChart<Row extends object>({
    curveType = "linear",
    connectNulls = false,
    ...chart
}: LineChartProps<Row>) {
    return (
        <CartesianChart
            {...chart}
            Chart={RechartsLineChart}
            cursor={POINT_CURSOR}
            drawSeries={({ category, color, isAnimationActive }) => (
                <Line
                    key={category}
                    dataKey={category}
                    name={category}
                    type={curveType}
                    stroke={color}
                    strokeWidth={2}
                    dot={false}
                    isAnimationActive={isAnimationActive}
                    connectNulls={connectNulls}
                />
            )}
        />
    )
}
