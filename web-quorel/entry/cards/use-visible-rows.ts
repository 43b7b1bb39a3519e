import { type RefObject, startTransition, useEffect, useLayoutEffect, useState } from "react"
import { flushSync } from "react-dom"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** A range of rows that includes `first` but not `end`. */
interface RowRange {
    first: number
    end: number
}

interface GridMeasures {
    columns: number
    /** In pixels, including the gap to the next row. */
    rowHeight: number
    gap: number
}

/** Number of rows to render above and below the viewport. */
const ROWS_AHEAD = 2

/**
 * Returns which rows of a long grid to render. The caller must always render the first row, because its height is used
 * for all rows. The columns are counted in the rendered grid, because CSS determines their number in some grids.
 */
export function useVisibleRows(grid: RefObject<HTMLElement | null>, itemCount: number, assumedColumns: number) {
    const [measures, setMeasures] = useState<GridMeasures>({ columns: assumedColumns, rowHeight: 0, gap: 0 })
    const [rows, setRows] = useState<RowRange>({ first: 0, end: 0 })
    const rowCount = Math.ceil(itemCount / measures.columns)

    /** Returns the visible rows, plus `more` rows above and below. */
    function findRows(more = 0): RowRange {
        if (!grid.current || !measures.rowHeight) return { first: 0, end: 0 }
        const { top } = grid.current.getBoundingClientRect()
        const clamp = (row: number) => Math.min(Math.max(row, 0), rowCount)
        return {
            first: clamp(Math.floor(-top / measures.rowHeight) - more),
            end: clamp(Math.ceil((window.innerHeight - top) / measures.rowHeight) + more),
        }
    }

    /** Updates the rows around the viewport in a transition, so that rendering them doesn't delay a frame. */
    const prepareNearRows = useLatestCallback(() => {
        const near = findRows(ROWS_AHEAD)
        if (near.first !== rows.first || near.end !== rows.end) startTransition(() => setRows(near))
    })

    const follow = useLatestCallback(() => {
        const inView = findRows()
        // If visible rows are missing, such as after a jump, render them immediately.
        if (!isWithin(inView, rows)) flushSync(() => setRows(inView))
        prepareNearRows()
    })

    useLayoutEffect(() => {
        const element = grid.current
        if (!element) return
        const measure = () => setMeasures((before) => measureGrid(element, before))
        measure()
        const observer = new ResizeObserver(measure)
        observer.observe(element)
        return () => observer.disconnect()
    }, [grid])

    // biome-ignore lint/correctness/useExhaustiveDependencies: the visible rows depend on the measures
    useLayoutEffect(() => {
        const inView = findRows()
        setRows((before) => (isWithin(inView, before) ? before : inView))
    }, [measures, rowCount])

    // biome-ignore lint/correctness/useExhaustiveDependencies: renders the rows around the viewport after the first paint
    useEffect(prepareNearRows, [measures, rowCount])

    useEffect(() => {
        // Capture scroll events, because they don't bubble from scrollable elements, such as a dialog around the grid.
        const options = { capture: true, passive: true }
        document.addEventListener("scroll", follow, options)
        window.addEventListener("resize", follow)
        // Also update the rows when the page's height changes, because elements above the grid may have moved it.
        const page = new ResizeObserver(follow)
        page.observe(document.body)
        return () => {
            document.removeEventListener("scroll", follow, options)
            window.removeEventListener("resize", follow)
            page.disconnect()
        }
    }, [follow])

    return { ...measures, rowCount, rows }
}

function isWithin(inner: RowRange, outer: RowRange): boolean {
    return inner.first >= outer.first && inner.end <= outer.end
}

function measureGrid(grid: HTMLElement, before: GridMeasures): GridMeasures {
    const { gridTemplateColumns, rowGap } = getComputedStyle(grid)
    const firstItem = grid.firstElementChild
    // Use the computed height, because scale animations around the grid change the result of `getBoundingClientRect`.
    const itemHeight = firstItem ? Number.parseFloat(getComputedStyle(firstItem).height) : 0
    // Keep the previous measurements while the grid is hidden.
    if (!itemHeight) return before

    const columns = gridTemplateColumns.split(" ").length
    const gap = Number.parseFloat(rowGap) || 0
    const rowHeight = itemHeight + gap
    const isSame = columns === before.columns && rowHeight === before.rowHeight && gap === before.gap
    return isSame ? before : { columns, rowHeight, gap }
}
