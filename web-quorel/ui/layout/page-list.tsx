import { useWindowVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useCallback, useLayoutEffect, useRef, useState } from "react"

export interface PageListProps<Item> {
    items: Item[]
    /** Should stay the same function, or every row's place is computed anew at each step of scrolling. */
    keyOf: (item: Item) => string
    /** Until a row has been measured. */
    usualRowHeight: (item: Item) => number
    /** Its own height is the row's: no margins. */
    children: (item: Item, index: number) => ReactNode
}

/** A column of rows that scrolls with the page. Only those near the view are in it. */
export function PageList<Item>({ items, keyOf, usualRowHeight, children }: PageListProps<Item>) {
    const list = useRef<HTMLUListElement>(null)
    const [scrollMargin, setScrollMargin] = useState(0)
    const rows = useWindowVirtualizer({
        count: items.length,
        getItemKey: useCallback((index: number) => keyOf(items[index] as Item), [items, keyOf]),
        estimateSize: (index) => usualRowHeight(items[index] as Item),
        overscan: 6,
        scrollMargin,
    })

    // What is above the list may have grown since it was last drawn.
    useLayoutEffect(() => {
        if (list.current) setScrollMargin(Math.round(list.current.getBoundingClientRect().top + window.scrollY))
    })

    return (
        <ul ref={list} className="relative" style={{ height: rows.getTotalSize() }}>
            {rows.getVirtualItems().map(({ key, index, start }) => (
                <li
                    key={key}
                    ref={rows.measureElement}
                    data-index={index}
                    aria-setsize={items.length}
                    aria-posinset={index + 1}
                    className="absolute inset-x-0 top-0"
                    style={{ translate: `0 ${start - scrollMargin}px` }}
                >
                    {children(items[index] as Item, index)}
                </li>
            ))}
        </ul>
    )
}
