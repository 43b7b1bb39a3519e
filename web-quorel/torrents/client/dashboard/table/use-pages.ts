import { useState } from "react"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

/**
 * Splits a list into pages. Returns to the first page when the page size or `view` changes. `view` identifies the
 * current filter and search.
 */
export function usePages<Item>(list: Item[], view: string) {
    const [size, setSize] = useState(50)
    const [page, setPage] = useResettingState(`${view} ${size}`, 1)
    const count = Math.ceil(list.length / size)
    if (count > 0 && page > count) setPage(count)

    const start = (page - 1) * size
    return { items: list.slice(start, start + size), page, setPage, count, size, setSize, total: list.length }
}

export type Pages = ReturnType<typeof usePages>
