import { useVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"

const FIRST_VIEW = { width: 0, height: 600 }

export interface VirtualListProps<Item> {
    items: Item[]
    /** Estimated height of a row in pixels, used until the row has been measured. */
    usualRowHeight: number
    /** Must limit the list's height, so that the list scrolls. */
    className?: string
    /** Set this if the rows contain no controls: the list itself then takes the focus, so that keys can scroll it. */
    tabIndex?: 0
    /** Whether to scroll to the last row when the number of rows changes. */
    followsEnd?: boolean
    /** Renders a row's content. Its outer element must not have a margin, because margins aren't measured. */
    children: (item: Item, index: number) => ReactNode
}

/** A virtualized list that scrolls in its own box: it renders only the rows near the visible part. */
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
