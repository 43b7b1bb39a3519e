import { type ReactNode, useMemo, useState } from "react"
import { VirtualList } from "@/ui/layout/virtual-list"
import { createItemSearch } from "./item-search"
import { type ListFilter, ListTools } from "./list-tools"
import { OpenRows } from "./open-rows"

interface SearchableListProps<Item extends object, Filter extends string> {
    items: Item[]
    /**
     * Returns an item's searchable texts. Must not depend on props or state, because only the function from the first
     * render is used.
     */
    getTexts: (item: Item) => string[]
    placeholder: string
    search: string
    onSearchChange: (search: string) => void
    filters?: ListFilter<Filter>[]
    filter?: Filter
    onFilterChange?: (filter: Filter) => void
    /** Plural noun for the items, such as "files". */
    unit: string
    emptyNote?: ReactNode
    /** Typical height of a row, in pixels. */
    rowHeight?: number
    children: (item: Item) => ReactNode
}

/** A long list of rows, with search and filters. The caller filters `items`, and this component searches them. */
export function SearchableList<Item extends object, Filter extends string = never>({
    items,
    getTexts,
    search,
    unit,
    emptyNote,
    rowHeight = 46,
    children,
    ...tools
}: SearchableListProps<Item, Filter>) {
    const [find] = useState(() => createItemSearch(getTexts))
    const found = useMemo(() => find(items, search), [find, items, search])
    return (
        <OpenRows>
            <ListTools {...tools} search={search} count={`${found.length} ${unit}`} />
            {found.length === 0 && emptyNote}
            <VirtualList
                // Start at the top again for another search or filter.
                key={`${tools.filter} ${search}`}
                items={found}
                usualRowHeight={rowHeight}
                className="h-[calc(100dvh-200px)]"
            >
                {(item) => <div className="pb-1.5">{children(item)}</div>}
            </VirtualList>
        </OpenRows>
    )
}
