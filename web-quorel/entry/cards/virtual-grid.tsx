import { type ReactNode, useRef } from "react"
import { useVisibleRows } from "@/entry/cards/use-visible-rows"
import { cn } from "@/ui/foundation/class-names"

/** Grids with up to this many items render all of them. */
const MAX_AT_ONCE = 48

interface VirtualGridProps<Item> {
    items: Item[]
    className?: string
    /** Renders an item. All items must have the same height. */
    children: (item: Item) => ReactNode
}

/**
 * A grid for any number of items. If there are many items, only the first row and the rows near the viewport are
 * rendered.
 */
export function VirtualGrid<Item>({ items, className, children: renderItem }: VirtualGridProps<Item>) {
    const grid = useRef<HTMLDivElement>(null)
    const { columns, rowHeight, gap, rowCount, rows } = useVisibleRows(grid, items.length, 1)
    const isLong = items.length > MAX_AT_ONCE
    const first = Math.max(rows.first, 1)
    const end = Math.max(rows.end, first)

    const renderRows = (from: number, to: number) => items.slice(from * columns, to * columns).map(renderItem)
    const renderPlaceholder = (count: number) =>
        count > 0 && <div aria-hidden="true" className="col-span-full" style={{ height: count * rowHeight - gap }} />

    return (
        <div ref={grid} className={cn("grid", className)}>
            {isLong ? (
                <>
                    {/* The first row is always rendered, because its height is used for all rows. */}
                    {renderRows(0, 1)}
                    {renderPlaceholder(first - 1)}
                    {renderRows(first, end)}
                    {renderPlaceholder(rowCount - end)}
                </>
            ) : (
                items.map(renderItem)
            )}
        </div>
    )
}
