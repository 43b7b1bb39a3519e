/*
 * Builds the frame around area, bar and line charts: container, grid, axes, tooltip and legend,
 * with the series themselves drawn by the caller's `drawSeries`. `layout` decides which axis gets
 * the category settings and which the number settings. One color map per render feeds the series,
 * the tooltip and the legend, so a category has the same color in all three. The legend reports
 * its height back, and the state kept here reserves that space on the next render. Without rows,
 * `emptyDisplay` replaces the whole chart.
 */
import { type ComponentProps, type ComponentType, type ReactNode, useState } from "react"
import {
    type AxisDomain,
    type AxisInterval,
    CartesianGrid,
    Legend,
    type LineProps,
    ResponsiveContainer,
    Tooltip,
    XAxis,
    YAxis,
} from "recharts"
import { cn } from "@/ui/foundation/class-names"
import { type ChartColor, colorCategories, DEFAULT_CHART_COLORS, toCssColor } from "@/ui/media/charts/chart-colors"
import { ChartTooltip, type ValueFormatter } from "@/ui/media/charts/chart-tooltip"
import { ChartLegend } from "@/ui/media/charts/legend"

/** Props that area, bar and line charts share. */
export interface CartesianChartProps<Row extends object> extends Omit<ComponentProps<"div">, "children"> {
    data?: readonly Row[]
    /** The field whose values label the category axis. */
    index: keyof Row & string
    /** The fields to draw, each as one series. */
    categories?: readonly (keyof Row & string)[]
    /**
     * Matched to `categories` by position. With two categories and only "red", the second one is
     * drawn in gray.
     */
    colors?: readonly ChartColor[]
    /**
     * Formats the tooltip's values, and also the number axis unless `axisFormatter` is set.
     */
    valueFormatter?: ValueFormatter
    /**
     * Labels the category axis with the `index` values of the first and the last row only.
     */
    startEndOnly?: boolean
    showXAxis?: boolean
    showYAxis?: boolean
    yAxisWidth?: number
    showAnimation?: boolean
    showTooltip?: boolean
    showLegend?: boolean
    showGridLines?: boolean
    /** Whether the number axis starts at a value that fits the data, instead of `minValue` or 0. */
    autoMinValue?: boolean
    /**
     * Has no effect if `autoMinValue` is set.
     */
    minValue?: number
    /**
     * If omitted, the upper end of the number axis is derived from the data.
     */
    maxValue?: number
    allowDecimals?: boolean
    emptyDisplay?: ReactNode
    /** Which labels of the category axis to keep if they don't all fit. */
    intervalType?: AxisInterval
}

export interface Series {
    category: string
    /** A CSS color. */
    color: string
    /**
     * "auto" leaves the decision to the chart library, `false` turns the animation off.
     */
    isAnimationActive: "auto" | false
}

/**
 * Adds what the concrete charts decide. They spread their callers' props first and set `Chart`,
 * `cursor` and `drawSeries` afterwards, so that these can't be overridden from outside.
 */
interface CartesianChartFrameProps<Row extends object> extends CartesianChartProps<Row> {
    Chart: ComponentType<{ data: readonly Row[]; layout?: Layout; stackOffset?: "expand"; children: ReactNode }>
    layout?: Layout
    stackOffset?: "expand"
    cursor: ComponentProps<typeof Tooltip>["cursor"]
    /** Formats the labels of the number axis. Defaults to `valueFormatter`. */
    axisFormatter?: ValueFormatter
    angledLabels?: boolean
    /**
     * Must return an element with a `key`, because the results are rendered as an array. The
     * category serves as the key; it is unique, since it comes from a map.
     */
    drawSeries: (series: Series) => ReactNode
}

type Layout = "horizontal" | "vertical"
export type CurveType = LineProps<unknown, unknown>["type"]

/** A thin line through the data point under the pointer. */
export const POINT_CURSOR = { stroke: "var(--gray)", strokeWidth: 1 }

/**
 * Reserved until the legend has been measured, and again whenever it reports a height of 0.
 */
const SMALLEST_LEGEND = 60
/**
 * Added to the measured height, which doesn't include the legend's top margin. A legend of 24
 * pixels thus reserves 44.
 */
const LEGEND_SPACE = 20
const TICK = { className: "fill-muted text-xs", fill: "" }
/**
 * Tilts the labels so that they rise to the right and end at their tick. The fixed axis height
 * makes room for the slanted text, which is taller than a level line.
 */
const ANGLED_LABELS = { angle: -40, textAnchor: "end", height: 56 } as const
const AXIS = { tick: TICK, tickLine: false, axisLine: false }

/**
 * The order of the defaults matters: `axisFormatter` falls back to `valueFormatter`, which must
 * already be initialized at that point. Props that aren't listed end up on the outer `div`.
 */
export function CartesianChart<Row extends object>({
    Chart,
    layout = "horizontal",
    stackOffset,
    cursor,
    angledLabels = false,
    drawSeries,
    data = [],
    index,
    categories = [],
    colors = DEFAULT_CHART_COLORS,
    valueFormatter = String,
    axisFormatter = valueFormatter,
    startEndOnly = false,
    showXAxis = true,
    showYAxis = true,
    yAxisWidth = 56,
    showAnimation = true,
    showTooltip = true,
    showLegend = true,
    showGridLines = true,
    autoMinValue = false,
    minValue,
    maxValue,
    allowDecimals = true,
    emptyDisplay = null,
    intervalType = "preserveStartEnd",
    className,
    ...rest
}: CartesianChartFrameProps<Row>) {
    // Kept here rather than in the legend, because the `Legend` element needs the height as a prop
    // to lay out the plot area above it.
    const [legendHeight, setLegendHeight] = useState(SMALLEST_LEGEND)
    // A repeated category is drawn once, in its first position but with its last color: "a", "b",
    // "a" with red, blue, green gives a green "a" and a blue "b".
    const categoryColors = colorCategories(categories, colors)
    // A "horizontal" layout has the categories along the x-axis and the values along the y-axis;
    // "vertical" swaps them.
    const isUpright = layout === "horizontal"

    // Also evaluated when there are no rows, hence the optional access to the first and last row.
    // Undefined `ticks` leave the choice of labels to `interval`.
    const alongCategories = {
        ...AXIS,
        type: "category" as const,
        dataKey: (row: Row) => row[index],
        interval: intervalType,
        ticks: startEndOnly ? ([data[0]?.[index], data.at(-1)?.[index]] as (string | number)[]) : undefined,
    }
    // The domain is [0, "auto"] by default and [10, "auto"] with a `minValue` of 10.
    // `autoMinValue` wins over `minValue` and gives "auto" at the lower end.
    const alongValues = {
        ...AXIS,
        type: "number" as const,
        domain: [autoMinValue ? "auto" : (minValue ?? 0), maxValue ?? "auto"] satisfies AxisDomain,
        tickFormatter: axisFormatter,
        allowDecimals,
    }

    // `ResponsiveContainer` takes its size from this `div`, so the `div` needs a height of its
    // own. `showTooltip` only empties the tooltip's content; the `Tooltip` element stays, along
    // with its cursor setting.
    return (
        <div {...rest} className={cn("h-80 w-full", className)}>
            <ResponsiveContainer>
                {data.length === 0 ? (
                    emptyDisplay
                ) : (
                    <Chart data={data} layout={layout} stackOffset={stackOffset}>
                        {showGridLines && (
                            <CartesianGrid
                                className="stroke-border"
                                stroke=""
                                strokeDasharray="3 3"
                                horizontal={isUpright}
                                vertical={!isUpright}
                            />
                        )}
                        <XAxis
                            {...(isUpright ? alongCategories : alongValues)}
                            {...(angledLabels && ANGLED_LABELS)}
                            hide={!showXAxis}
                            padding={{ left: 10, right: 10 }}
                            minTickGap={5}
                        />
                        <YAxis {...(isUpright ? alongValues : alongCategories)} hide={!showYAxis} width={yAxisWidth} />
                        <Tooltip
                            position={{ y: 0 }}
                            isAnimationActive={false}
                            wrapperStyle={{ outline: "none" }}
                            cursor={cursor}
                            content={({ active, payload, label }) =>
                                showTooltip && (
                                    <ChartTooltip
                                        active={active}
                                        payload={payload}
                                        label={label}
                                        categoryColors={categoryColors}
                                        valueFormatter={valueFormatter}
                                    />
                                )
                            }
                        />
                        {showLegend && (
                            <Legend
                                verticalAlign="bottom"
                                height={legendHeight}
                                content={
                                    <ChartLegend
                                        categoryColors={categoryColors}
                                        onHeightChange={(height) =>
                                            setLegendHeight(height === 0 ? SMALLEST_LEGEND : height + LEGEND_SPACE)
                                        }
                                    />
                                }
                            />
                        )}
                        {Array.from(categoryColors, ([category, color]) =>
                            drawSeries({
                                category,
                                color: toCssColor(color),
                                isAnimationActive: showAnimation && "auto",
                            }),
                        )}
                    </Chart>
                )}
            </ResponsiveContainer>
        </div>
    )
}
