import { useWindowVirtualizer } from "@tanstack/react-virtual"
import { type ReactNode, useCallback, useLayoutEffect, useRef, useState } from "react"

export interface PageListProps<Item> {
    items: Item[]
    /** Must be a stable function, otherwise the positions of all rows are recalculated on every render. */
    keyOf: (item: Item) => string
    /** Returns a row's estimated height in pixels, used until the row has been measured. */
    usualRowHeight: (item: Item) => number
    children: (item: Item, index: number) => ReactNode
}

/** A virtualized list that scrolls with the page: it renders only the rows near the viewport. */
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

    // Measure after every render, because the height of the content above the list may have changed.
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
