import { defaultRangeExtractor, type Range, useVirtualizer } from "@tanstack/react-virtual"
import { useCommandState } from "cmdk"
import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from "react"
import { CommandItem } from "@/ui/overlays/command-menu"

const FIRST_VIEW = { width: 0, height: 300 }

export interface CommandVirtualItemsProps<Row> {
    rows: readonly Row[]
    /** Must return a value that is unique in the whole menu, and must be a stable function. */
    getValue: (row: Row) => string
    /** Estimated height of a row in pixels, used until the row has been rendered. */
    usualHeight: number
    isDisabled?: (row: Row) => boolean
    /** Only needed if users can check rows. Sets `aria-checked`, because `aria-selected` marks the highlighted row. */
    isChecked?: (row: Row) => boolean
    onSelect: (row: Row) => void
    children: (row: Row) => ReactNode
}

/**
 * Virtualized items for long command menus: only items near the visible part are rendered. The first and the last item
 * and the neighbors of the selected one are always rendered, because the arrow keys only reach rendered items.
 */
export function CommandVirtualItems<Row>({
    rows,
    getValue,
    usualHeight,
    isDisabled,
    isChecked,
    onSelect,
    children,
}: CommandVirtualItemsProps<Row>) {
    const container = useRef<HTMLDivElement>(null)
    const [scrollMargin, setScrollMargin] = useState(0)
    const selectedValue = useCommandState<string>(({ value }) => value)
    const selected = useMemo(
        () => rows.findIndex((row) => getValue(row) === selectedValue),
        [rows, getValue, selectedValue],
    )
    const items = useVirtualizer<HTMLElement, HTMLElement>({
        count: rows.length,
        getScrollElement: () => findList(container.current),
        getItemKey: useCallback((index: number) => getValue(rows[index] as Row), [rows, getValue]),
        estimateSize: () => usualHeight,
        measureElement: (item, change) => change?.borderBoxSize[0]?.blockSize || item.offsetHeight || usualHeight,
        initialRect: FIRST_VIEW,
        overscan: 4,
        scrollMargin,
        rangeExtractor: (range) => getDrawnIndexes(range, selected),
    })

    // Measure after every render, because the height of the content above the items may have changed.
    useLayoutEffect(() => setScrollMargin(measureSpaceAbove(container.current)))

    const drawn = items.getVirtualItems()
    return (
        <div ref={container}>
            {drawn.flatMap(({ key, index, start }, place) => {
                const row = rows[index] as Row
                const previousEnd = drawn[place - 1]?.end ?? scrollMargin
                return [
                    start > previousEnd && <div key={`${key} gap`} style={{ height: start - previousEnd }} />,
                    <CommandItem
                        key={key}
                        ref={items.measureElement}
                        data-index={index}
                        aria-posinset={index + 1}
                        aria-setsize={rows.length}
                        aria-checked={isChecked?.(row)}
                        value={getValue(row)}
                        disabled={isDisabled?.(row)}
                        onSelect={() => onSelect(row)}
                    >
                        {children(row)}
                    </CommandItem>,
                ]
            })}
        </div>
    )
}

function getDrawnIndexes(range: Range, selected: number): number[] {
    const last = range.count - 1
    const needed = selected < 0 ? [0, last] : [0, selected - 1, selected, selected + 1, last]
    const indexes = new Set([...defaultRangeExtractor(range), ...needed])
    return [...indexes].filter((index) => index >= 0 && index <= last).sort((a, b) => a - b)
}

function findList(container: HTMLElement | null): HTMLElement | null {
    return container?.closest<HTMLElement>("[cmdk-list]") ?? null
}

function measureSpaceAbove(container: HTMLElement | null): number {
    const list = findList(container)
    if (!container || !list) return 0
    return Math.round(container.getBoundingClientRect().top - list.getBoundingClientRect().top + list.scrollTop)
}
