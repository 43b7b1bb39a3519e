import { useVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useRef } from "react"
import { Table, TableBody, TableHeader, TableRow } from "../table/table"

const FIRST_VIEW = { width: 0, height: 400 }

export interface WindowedTableProps<Item> {
    /** The cells of the header row. */
    titles: ReactNode
    items: Item[]
    keyOf: (item: Item, index: number) => string | number
    /** Until a row has been measured. */
    usualRowHeight: number
    emptyText: string
    className?: string
    /** The cells of the item's row. */
    children: (item: Item) => ReactNode
}

/** A table that scrolls within itself, of whose rows only those near the view are in the page. */
export function WindowedTable<Item>(props: WindowedTableProps<Item>) {
    const { titles, items, keyOf, usualRowHeight, emptyText, className, children } = props
    const scroller = useRef<HTMLDivElement>(null)
    const rows = useVirtualizer({
        count: items.length,
        getScrollElement: () => scroller.current,
        getItemKey: (index) => keyOf(items[index] as Item, index),
        estimateSize: () => usualRowHeight,
        initialRect: FIRST_VIEW,
        overscan: 6,
    })
    const drawn = rows.getVirtualItems()
    return (
        <>
            <Table
                containerRef={scroller}
                // The text of the outer columns ends where that around the table does.
                containerClass="-mx-3 max-h-96 w-auto overflow-y-auto"
                aria-rowcount={items.length + 1}
                className={className}
            >
                <TableHeader>
                    <TableRow className="border-b-0 hover:bg-transparent">{titles}</TableRow>
                </TableHeader>
                <TableBody>
                    <Spacer height={drawn[0]?.start} />
                    {drawn.map(({ key, index }) => (
                        <TableRow key={key} ref={rows.measureElement} data-index={index} aria-rowindex={index + 2}>
                            {children(items[index] as Item)}
                        </TableRow>
                    ))}
                    <Spacer height={rows.getTotalSize() - (drawn.at(-1)?.end ?? 0)} />
                </TableBody>
            </Table>
            {!items.length && <p className="py-8 text-center text-muted text-sm">{emptyText}</p>}
        </>
    )
}

function Spacer({ height = 0 }: { height?: number }) {
    return height > 0 && <tr style={{ height }} />
}
