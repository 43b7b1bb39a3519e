import { type ReactNode, useRef } from "react"
import { useNearRows } from "@/entry/cards/use-near-rows"
import { cn } from "@/ui/foundation/class-names"

/** Up to so many are all in the page. */
const MOST_AT_ONCE = 48

interface LongGridProps<Item> {
    items: Item[]
    className?: string
    /** All are equally high. */
    children: (item: Item) => ReactNode
}

/** A grid in a panel that scrolls: of many items, only those near the view are in the page. */
export function LongGrid<Item>({ items, className, children: drawItem }: LongGridProps<Item>) {
    const grid = useRef<HTMLDivElement>(null)
    const { columns, rowHeight, gap, rowCount, rows } = useNearRows(grid, items.length, 1)
    const isLong = items.length > MOST_AT_ONCE
    const first = Math.max(rows.first, 1)
    const end = Math.max(rows.end, first)

    const drawRows = (from: number, to: number) => items.slice(from * columns, to * columns).map(drawItem)
    const holdRows = (count: number) =>
        count > 0 && <div aria-hidden="true" className="col-span-full" style={{ height: count * rowHeight - gap }} />

    return (
        <div ref={grid} className={cn("grid", className)}>
            {isLong ? (
                <>
                    {/* The first row tells how high the others are. */}
                    {drawRows(0, 1)}
                    {holdRows(first - 1)}
                    {drawRows(first, end)}
                    {holdRows(rowCount - end)}
                </>
            ) : (
                items.map(drawItem)
            )}
        </div>
    )
}
