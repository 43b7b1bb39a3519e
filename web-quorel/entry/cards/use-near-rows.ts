import { type RefObject, startTransition, useEffect, useLayoutEffect, useState } from "react"
import { flushSync } from "react-dom"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** From `first` up to, but without, `end`. */
interface RowRange {
    first: number
    end: number
}

interface GridMeasures {
    columns: number
    /** From the top of a row to the top of the next. */
    rowHeight: number
    gap: number
}

/** How many rows are ready above and below the view. */
const ROWS_AHEAD = 2

/**
 * Which rows of a long grid are to be in the page. All rows are as high as the first one, which is always there to be
 * measured. The columns are counted in the page, too, since a style sheet of the user's may change them.
 */
export function useNearRows(grid: RefObject<HTMLElement | null>, itemCount: number, assumedColumns: number) {
    const [measures, setMeasures] = useState<GridMeasures>({ columns: assumedColumns, rowHeight: 0, gap: 0 })
    const [rows, setRows] = useState<RowRange>({ first: 0, end: 0 })
    const rowCount = Math.ceil(itemCount / measures.columns)

    /** Those in the view, and so many more above and below it. */
    function findRows(more = 0): RowRange {
        if (!grid.current || !measures.rowHeight) return { first: 0, end: 0 }
        const { top } = grid.current.getBoundingClientRect()
        const clamp = (row: number) => Math.min(Math.max(row, 0), rowCount)
        return {
            first: clamp(Math.floor(-top / measures.rowHeight) - more),
            end: clamp(Math.ceil((window.innerHeight - top) / measures.rowHeight) + more),
        }
    }

    /** What may be scrolled to next must not hold up a frame. */
    const prepareNearRows = useLatestCallback(() => {
        const near = findRows(ROWS_AHEAD)
        if (near.first !== rows.first || near.end !== rows.end) startTransition(() => setRows(near))
    })

    const follow = useLatestCallback(() => {
        const inView = findRows()
        // After a leap, what is in view must not wait.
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

    // biome-ignore lint/correctness/useExhaustiveDependencies: other measures put other rows into the view
    useLayoutEffect(() => {
        const inView = findRows()
        setRows((before) => (isWithin(inView, before) ? before : inView))
    }, [measures, rowCount])

    // biome-ignore lint/correctness/useExhaustiveDependencies: the rows around the view come after the first frame
    useEffect(prepareNearRows, [measures, rowCount])

    useEffect(() => {
        // Scrolling does not bubble: this also hears the dialog or drawer that the grid may lie in.
        const options = { capture: true, passive: true }
        document.addEventListener("scroll", follow, options)
        window.addEventListener("resize", follow)
        // What stands above the grid may have become shorter.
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
    // Unlike its rectangle, not changed by a page that scales as it comes in.
    const itemHeight = firstItem ? Number.parseFloat(getComputedStyle(firstItem).height) : 0
    // A grid that is not displayed has no height to tell.
    if (!itemHeight) return before

    const columns = gridTemplateColumns.split(" ").length
    const gap = Number.parseFloat(rowGap) || 0
    const rowHeight = itemHeight + gap
    const isSame = columns === before.columns && rowHeight === before.rowHeight && gap === before.gap
    return isSame ? before : { columns, rowHeight, gap }
}
