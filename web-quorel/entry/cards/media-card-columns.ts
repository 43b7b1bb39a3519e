import { useWindowMeasure } from "@/core/browser/window-width"

/** Sorted from the widest window to the narrowest. `from` is the minimum window width in pixels. */
const COLUMNS_BY_WIDTH = [
    { from: 2000, columns: 8 },
    { from: 1850, columns: 7 },
    { from: 1750, columns: 6 },
    { from: 1320, columns: 5 },
    { from: 1080, columns: 4 },
    { from: 768, columns: 3 },
    { from: 0, columns: 2 },
]

/** Supported values of `maxCol`. Other values have no effect. */
const LIMITS = [4, 5, 6, 7]

export function countMediaCardColumns(windowWidth: number, maxCol = 8): number {
    const columns = COLUMNS_BY_WIDTH.find(({ from }) => windowWidth >= from)?.columns ?? 2
    return LIMITS.includes(maxCol) ? Math.min(columns, maxCol) : columns
}

export function useMediaCardColumns(maxCol?: number): number {
    return useWindowMeasure(() => countMediaCardColumns(window.innerWidth, maxCol))
}
