import { type RefObject, startTransition, useLayoutEffect, useState } from "react"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import { type DataGridWidthRule, visibilityAtWidth } from "@/ui/data-grid/width-rules"

const NO_RULES: DataGridWidthRule[] = []

/** Shows and hides columns depending on the width of the table's container. */
export function useDataGridResponsiveColumns<Item extends DataGridRecord>(
    { table, columnVisibility, hideColumns = NO_RULES }: DataGridApi<Item>,
    container: RefObject<HTMLElement | null>,
): void {
    const [width, setWidth] = useState(0)

    useLayoutEffect(() => {
        const element = container.current
        if (!element) return
        const measure = () => setWidth(element.clientWidth)
        // Measure once before the first paint. Later measurements are transitions, so that they don't delay user input.
        measure()
        const observer = new ResizeObserver(() => startTransition(measure))
        observer.observe(element)
        return () => observer.disconnect()
    }, [container])

    useLayoutEffect(() => {
        const wanted = Object.entries(visibilityAtWidth(hideColumns, width))
        const changes = wanted.filter(([columnId, isShown]) => (columnVisibility[columnId] ?? true) !== isShown)
        if (changes.length > 0) table.setColumnVisibility((old) => ({ ...old, ...Object.fromEntries(changes) }))
    }, [hideColumns, width, columnVisibility, table])
}
