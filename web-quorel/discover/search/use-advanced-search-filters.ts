import { atom, useAtom } from "jotai"
import { useCallback, useEffect, useMemo } from "react"
import { usePageHistoryKey } from "@/core/navigation/history-entry"
import { useSearchParams } from "@/core/navigation/router"
import { type AdvancedSearchFilters, DEFAULT_FILTERS, readAddressFilters } from "./advanced-search-filters"

interface SearchMemory {
    latest: AdvancedSearchFilters
    /** The filters of each history entry, to restore them when the user goes back. */
    byVisit: ReadonlyMap<string, AdvancedSearchFilters>
}

export const advancedSearchFiltersAtom = atom<SearchMemory>({ latest: DEFAULT_FILTERS, byVisit: new Map() })

/**
 * Returns the filters of the current visit. A new visit starts with the filters in the URL or, if there are none, with
 * those of the previous search.
 */
export function useAdvancedSearchFilters() {
    const visit = usePageHistoryKey()
    const parameters = useSearchParams()
    const [{ latest, byVisit }, setMemory] = useAtom(advancedSearchFiltersAtom)
    const filters = useMemo(
        () => byVisit.get(visit) ?? readAddressFilters(parameters) ?? latest,
        [byVisit, visit, parameters, latest],
    )

    const setFilters = useCallback(
        (next: AdvancedSearchFilters) =>
            setMemory((memory) => ({ latest: next, byVisit: new Map(memory.byVisit).set(visit, next) })),
        [setMemory, visit],
    )
    useEffect(() => {
        if (filters !== latest || !byVisit.has(visit)) setFilters(filters)
    }, [filters, latest, byVisit, visit, setFilters])

    return { visit, filters, setFilters }
}
