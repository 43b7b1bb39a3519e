/** The default colors of a chart's series, in this order. Each name is also a CSS custom property. */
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

export function toCssColor(color: ChartColor): string {
    return `var(--${color})`
}
