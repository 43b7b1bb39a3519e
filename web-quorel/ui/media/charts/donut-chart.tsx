/*
 * Draws one slice per row, as a ring with a text in its center or as a full pie. Each row is first
 * copied with a color, which both paints the slice and reaches the tooltip through the payload.
 * The sum of the values serves as the center text unless a label is given. As in the other charts,
 * `emptyDisplay` takes the place of the drawing if there are no rows.
 */
import type { ComponentProps, ReactNode } from "react"
import { Label, Pie, PieChart, ResponsiveContainer, Sector, Tooltip } from "recharts"
import { cn } from "@/ui/foundation/class-names"
import { type ChartColor, DEFAULT_CHART_COLORS, toCssColor } from "@/ui/media/charts/chart-colors"
import { DonutChartTooltip, type ValueFormatter } from "@/ui/media/charts/chart-tooltip"

export interface DonutChartProps<Row extends object> extends Omit<ComponentProps<"div">, "children"> {
    data?: readonly Row[]
    /** The field that contains a slice's value. */
    category: keyof Row & string
    /** The field that contains a slice's name. */
    index: keyof Row & string
    /**
     * Assigned to the rows by position. Rows beyond the last color get "brand".
     */
    colors?: readonly ChartColor[]
    /** "donut" draws a ring with a label in its center, any other value a full pie. */
    variant?: "donut" | "pie" | (string & {})
    /**
     * Applies to the tooltip and to the sum in the center, but not to a given `label`, which is
     * shown as it is.
     */
    valueFormatter?: ValueFormatter
    /** Text in the center. Defaults to the sum of all values. */
    label?: string
    /**
     * Only matters for the "donut" variant, since a full pie has no room in its center.
     */
    showLabel?: boolean
    showAnimation?: boolean
    showTooltip?: boolean
    emptyDisplay?: ReactNode
}

export function DonutChart<Row extends object>({
    data = [],
    category,
    index,
    colors = DEFAULT_CHART_COLORS,
    variant = "donut",
    valueFormatter = String,
    label,
    showLabel = true,
    showAnimation = true,
    showTooltip = true,
    emptyDisplay = null,
    className,
    ...rest
}: DonutChartProps<Row>) {
    const isRing = variant === "donut"
    // `color` and `fill` come after the spread, so they replace fields of the same name in the
    // row. The chart library paints the slice with `fill`, a CSS value, while `DonutChartTooltip`
    // needs the color's name in `color`.
    const slices = data.map((row, position) => {
        const color = colors[position] ?? "brand"
        return { ...row, color, fill: toCssColor(color) }
    })
    // Numeric strings are added as numbers, not joined. A single value that can't be converted
    // turns the sum into NaN. The start value of 0 lets `reduce` run on empty data without
    // throwing.
    const sum = data.reduce((total, row) => total + Number(row[category]), 0)

    // The angles start at the top and go clockwise through a full turn. With the values 100 and
    // 50, the first slice covers 240 degrees, from 90 to -150, and the second the remaining 120.
    // While a slice is active, the others fade to an opacity of 0.3. An empty `label` falls back
    // to the sum, as a missing one does.
    return (
        <div {...rest} className={cn("h-44 w-full", className)}>
            <ResponsiveContainer>
                {data.length === 0 ? (
                    emptyDisplay
                ) : (
                    <PieChart>
                        <Pie
                            data={slices}
                            dataKey={category}
                            nameKey={index}
                            startAngle={90}
                            endAngle={-270}
                            innerRadius={isRing ? "75%" : "0%"}
                            outerRadius="100%"
                            paddingAngle={0}
                            stroke="var(--background)"
                            strokeLinejoin="round"
                            isAnimationActive={showAnimation && "auto"}
                            activeShape
                            inactiveShape={<Sector opacity={0.3} />}
                        >
                            {isRing && showLabel && (
                                <Label
                                    position="center"
                                    value={label || valueFormatter(sum)}
                                    className="fill-foreground font-semibold tabular-nums"
                                    fill=""
                                />
                            )}
                        </Pie>
                        <Tooltip
                            isAnimationActive={false}
                            wrapperStyle={{ outline: "none" }}
                            content={({ active, payload }) =>
                                showTooltip && (
                                    <DonutChartTooltip
                                        active={active}
                                        payload={payload}
                                        valueFormatter={valueFormatter}
                                    />
                                )
                            }
                        />
                    </PieChart>
                )}
            </ResponsiveContainer>
        </div>
    )
}
