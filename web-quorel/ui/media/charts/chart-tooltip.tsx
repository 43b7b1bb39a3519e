/*
 * Renders what appears next to the pointer. `ChartTooltip` shows a header and a row per payload
 * entry, while `DonutChartTooltip` shows a single row for one slice. Both convert the raw value to
 * a number, format it and hand the finished strings to `ChartTooltipRow`, inside the same frame
 * style. They differ in where the color comes from: the first looks it up by series name, the
 * second reads it from the slice's own data.
 */
import { cva } from "class-variance-authority"
import type { ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { type CategoryColors, type ChartColor, toCssColor } from "@/ui/media/charts/chart-colors"

export const CHART_TOOLTIP_STYLES = defineStyles({
    frame: cva("UI-ChartTooltip__frame rounded-lg border bg-paper px-3 py-2 text-sm shadow-float"),
    header: cva("UI-ChartTooltip__header mb-2 font-bold"),
    label: cva("UI-ChartTooltip__label"),
    content: cva("UI-ChartTooltip__content space-y-1"),
})

/**
 * The dot must not shrink and the texts must not wrap, so a long name widens the row instead of
 * squashing the dot. Digits of equal width keep the values of several rows aligned.
 */
export const CHART_TOOLTIP_ROW_STYLES = defineStyles({
    row: cva("UI-ChartTooltip__row flex items-center justify-between gap-8"),
    labelContainer: cva("UI-ChartTooltip__labelContainer flex items-center gap-2"),
    dot: cva("UI-ChartTooltip__dot size-3 shrink-0 rounded-full"),
    value: cva("UI-ChartTooltip__value whitespace-nowrap text-right font-bold tabular-nums"),
    label: cva("UI-ChartTooltip__label whitespace-nowrap text-right text-muted-highlight text-sm"),
})

/** A value under the pointer, in the chart library's format. */
export interface ChartTooltipEntry {
    /**
     * The area, bar and line charts set it to the category, which makes it the key for
     * `categoryColors`. In a donut chart, it is the slice's name.
     */
    name?: string | number
    /**
     * Passed through `Number` before formatting, so "150" becomes 150 and null becomes 0, while
     * undefined reaches the formatter as NaN.
     */
    value?: unknown
    /**
     * The data row behind the entry. `DonutChart` adds `color` to its rows; `ChartTooltip` doesn't
     * read this field.
     */
    payload?: { color?: ChartColor }
}

export type ValueFormatter = (value: number) => string

export interface ChartTooltipProps {
    active?: boolean
    payload?: readonly ChartTooltipEntry[]
    label?: ReactNode
    /**
     * Names that aren't in this map get the "brand" color.
     */
    categoryColors: CategoryColors
    valueFormatter: ValueFormatter
    headerClass?: string
    contentClass?: string
    frameClass?: string
    labelClass?: string
}

/** The tooltip of area, bar and line charts, with the values under the pointer. */
export function ChartTooltip({
    active = false,
    payload,
    label,
    categoryColors,
    valueFormatter,
    headerClass,
    contentClass,
    frameClass,
    labelClass,
}: ChartTooltipProps) {
    // An empty payload isn't caught here: it still gives a frame with the header, but without
    // rows.
    if (!active || !payload) return null
    // Rows are keyed by position, because names can be missing, in which case they become "", or
    // occur twice.
    return (
        <div className={cn(CHART_TOOLTIP_STYLES.frame(), frameClass)}>
            <div className={cn(CHART_TOOLTIP_STYLES.header(), headerClass)}>
                <span className={cn(CHART_TOOLTIP_STYLES.label(), labelClass)}>{label}</span>
            </div>
            <div className={cn(CHART_TOOLTIP_STYLES.content(), contentClass)}>
                {[...payload.entries()].map(([index, { name = "", value }]) => (
                    <ChartTooltipRow
                        key={`id-${index}`}
                        value={valueFormatter(Number(value))}
                        name={String(name)}
                        color={categoryColors.get(String(name)) ?? "brand"}
                    />
                ))}
            </div>
        </div>
    )
}

/**
 * `value` is the final text; the row doesn't format it any further.
 */
export interface ChartTooltipRowProps {
    value: string
    name: string
    color: ChartColor
    dotClass?: string
    rowClass?: string
    valueClass?: string
    labelClass?: string
    labelContainerClass?: string
}

export function ChartTooltipRow({
    value,
    name,
    color,
    dotClass,
    rowClass,
    valueClass,
    labelClass,
    labelContainerClass,
}: ChartTooltipRowProps) {
    // The color is an inline style because it is a CSS variable chosen at run time, which a fixed
    // class name can't express.
    return (
        <div className={cn(CHART_TOOLTIP_ROW_STYLES.row(), rowClass)}>
            <div className={cn(CHART_TOOLTIP_ROW_STYLES.labelContainer(), labelContainerClass)}>
                <span
                    className={cn(CHART_TOOLTIP_ROW_STYLES.dot(), dotClass)}
                    style={{ backgroundColor: toCssColor(color) }}
                />
                <span className={cn(CHART_TOOLTIP_ROW_STYLES.label(), labelClass)}>{name}</span>
            </div>
            <span className={cn(CHART_TOOLTIP_ROW_STYLES.value(), valueClass)}>{value}</span>
        </div>
    )
}

/**
 * Leaves out `label` and the class overrides: the slice's name is already in the row, so there is
 * no header.
 */
export type DonutChartTooltipProps = Pick<ChartTooltipProps, "active" | "payload" | "valueFormatter">

export function DonutChartTooltip({ active = false, payload, valueFormatter }: DonutChartTooltipProps) {
    // One slice is under the pointer at a time, so the first entry is enough. The optional access
    // covers both a missing and an empty payload, and the next line then renders nothing.
    const slice = payload?.[0]
    if (!active || !slice) return null
    return (
        <div className={CHART_TOOLTIP_STYLES.frame()}>
            <ChartTooltipRow
                value={valueFormatter(Number(slice.value))}
                name={String(slice.name ?? "")}
                color={slice.payload?.color ?? "brand"}
            />
        </div>
    )
}
