/**
 * Names of the CSS custom properties that color the series, in this order. The colors don't repeat if there are more
 * series.
 */
export const DEFAULT_CHART_COLORS = [
    "purple",
    "blue",
    "amber",
    "green",
    "yellow",
    "cyan",
    "lime",
    "sky",
    "red",
    "pink",
    "orange",
    "stone",
    "teal",
    "neutral",
    "fuchsia",
    "violet",
    "slate",
    "zinc",
    "emerald",
    "indigo",
    "gray",
    "rose",
] as const

export type ChartColor = (typeof DEFAULT_CHART_COLORS)[number] | "brand"

export type CategoryColors = ReadonlyMap<string, ChartColor>

export function colorCategories(categories: readonly string[], colors: readonly ChartColor[]): CategoryColors {
    return new Map(categories.map((category, index) => [category, colors[index] ?? "gray"]))
}

export function paint(color: ChartColor): string {
    return `var(--${color})`
}
