import { useVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useRef } from "react"
import { Table, TableBody, TableHeader, TableRow } from "../table/table"

const FIRST_VIEW = { width: 0, height: 400 }

export interface WindowedTableProps<Item> {
    /** Cells of the header row. */
    titles: ReactNode
    items: Item[]
    keyOf: (item: Item, index: number) => string | number
    /** Estimated height in px of rows that haven't been measured yet. */
    usualRowHeight: number
    emptyText: string
    className?: string
    /** Returns the cells of the item's row. */
    children: (item: Item) => ReactNode
}

/** A scrollable table that renders only the visible rows and a few before and after them. */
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
                // The negative margins align the text of the outer columns with the text around the table.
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
