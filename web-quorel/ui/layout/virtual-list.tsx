import { useVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"

const FIRST_VIEW = { width: 0, height: 600 }

export interface VirtualListProps<Item> {
    items: Item[]
    /** Until a row has been measured. */
    usualRowHeight: number
    /** Limits the height; beyond it, the list scrolls. */
    className?: string
    /** 0 for rows that are only read: the list takes the focus itself, so that keys can scroll it. */
    tabIndex?: 0
    /** Shows its last row whenever there are more or fewer of them. */
    followsEnd?: boolean
    /** Its own height is the row's: no margins. */
    children: (item: Item, index: number) => ReactNode
}

/** A column of rows, of which only those near the view are in the page. */
export function VirtualList<Item>({
    items,
    usualRowHeight,
    className,
    tabIndex,
    followsEnd = false,
    children,
}: VirtualListProps<Item>) {
    const scroller = useRef<HTMLDivElement>(null)
    const rows = useVirtualizer({
        count: items.length,
        getScrollElement: () => scroller.current,
        estimateSize: () => usualRowHeight,
        initialRect: FIRST_VIEW,
        overscan: 4,
    })
    const count = items.length
    useEffect(() => {
        if (!followsEnd || count === 0) return
        const frame = requestAnimationFrame(() => rows.scrollToIndex(count - 1, { align: "end" }))
        return () => cancelAnimationFrame(frame)
    }, [followsEnd, count, rows])

    const drawn = rows.getVirtualItems()
    return (
        <div ref={scroller} tabIndex={tabIndex} className={cn("overflow-y-auto inset-focus-ring", className)}>
            <ul
                style={{
                    paddingTop: drawn[0]?.start,
                    paddingBottom: rows.getTotalSize() - (drawn.at(-1)?.end ?? 0),
                }}
            >
                {drawn.map(({ key, index }) => (
                    <li
                        key={key}
                        ref={rows.measureElement}
                        data-index={index}
                        aria-setsize={items.length}
                        aria-posinset={index + 1}
                    >
                        {children(items[index] as Item, index)}
                    </li>
                ))}
            </ul>
        </div>
    )
}
