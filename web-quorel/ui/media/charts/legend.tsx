/*
 * Lists category names next to colored dots. `Legend` works on its own with parallel lists of
 * names and colors, and `ChartLegend` wraps it for use inside a chart. The wrapper measures itself
 * and passes its height up, so that the chart can lay out its plot area accordingly.
 */
import { cva } from "class-variance-authority"
import { type ComponentProps, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useEventListener } from "@/ui/foundation/use-event-listener"
import { useIsomorphicLayoutEffect } from "@/ui/foundation/use-isomorphic-layout-effect"
import { type CategoryColors, type ChartColor, DEFAULT_CHART_COLORS, toCssColor } from "@/ui/media/charts/chart-colors"

export const LEGEND_STYLES = defineStyles({
    legend: cva("UI-Legend__legend flex flex-wrap gap-y-1 overflow-hidden truncate"),
    legendItem: cva("UI-Legend__legendItem mr-4 inline-flex items-center truncate"),
    dot: cva("UI-Legend__dot mr-2 size-3 shrink-0 rounded-full"),
    label: cva("UI-Legend__label truncate text-muted text-sm"),
})

export type LegendProps = Omit<ComponentProps<"ol">, "children"> & {
    categories: readonly string[]
    /**
     * Matched by position, with "brand" for categories beyond the end: "a" and "b" with only "red"
     * give a red and a brand-colored dot.
     */
    colors?: readonly ChartColor[]
    legendClass?: string
    legendItemClass?: string
    dotClass?: string
    labelClass?: string
}

export function Legend({
    categories,
    colors = DEFAULT_CHART_COLORS,
    className,
    legendClass,
    legendItemClass,
    dotClass,
    labelClass,
    ...rest
}: LegendProps) {
    // Items are keyed by position, so repeated categories are all listed.
    return (
        <ol {...rest} className={cn(LEGEND_STYLES.legend(), className, legendClass)}>
            {[...categories.entries()].map(([index, category]) => (
                <li key={`item-${index}`} className={cn(LEGEND_STYLES.legendItem(), legendItemClass)}>
                    <span
                        className={cn(LEGEND_STYLES.dot(), dotClass)}
                        style={{ backgroundColor: toCssColor(colors[index] ?? "brand") }}
                    />
                    <span className={cn(LEGEND_STYLES.label(), labelClass)}>{category}</span>
                </li>
            ))}
        </ol>
    )
}

export interface ChartLegendProps {
    categoryColors: CategoryColors
    /**
     * Called with 0 if the element isn't available; `CartesianChart` then reserves its smallest
     * height.
     */
    onHeightChange: (height: number) => void
}

/** The legend below a chart. Reports its height, because the chart must reserve space for the legend. */
export function ChartLegend({ categoryColors, onHeightChange }: ChartLegendProps) {
    const rootRef = useRef<HTMLDivElement>(null)
    // `clientHeight` leaves out the margin above the legend, so the receiver has to add space for
    // it.
    const reportHeight = () => onHeightChange(rootRef.current?.clientHeight ?? 0)

    // Reports once on mounting. `reportHeight` is a new function in each render, so listing it as
    // a dependency would repeat the measurement after every render.
    useIsomorphicLayoutEffect(reportHeight, [])
    // A narrower chart can wrap the items onto more lines, which changes the height.
    useEventListener("resize", reportHeight)

    // A map yields its keys and values in the same order, so each name keeps its color after the
    // split into two lists.
    return (
        <div ref={rootRef} className="mt-4 flex w-full items-center justify-center">
            <Legend categories={[...categoryColors.keys()]} colors={[...categoryColors.values()]} />
        </div>
    )
}
