/*
 * Combines the stored filters with the default sorting from the theme settings. The atom keeps the
 * filters together with the theme sorting they were chosen under. If the theme's value differs
 * later, it replaces the stored sorting, while the other filters stay.
 */
import { useAtom } from "jotai"
import { useMemo } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import type { CollectionFilters } from "../collection/collection-filters"
import { DETAILED_LIBRARY_DEFAULT_FILTERS, detailedLibraryFiltersAtom } from "./detailed-library-state"

/** Returns the detailed library's filters. Initially, the sorting comes from the theme settings. */
export function useDetailedLibraryFilters() {
    const { animeLibraryCollectionDefaultSorting: themeSorting } = useThemeSettings()
    const [chosen, choose] = useAtom(detailedLibraryFiltersAtom)
    // For example, "SCORE_DESC" chosen under one theme sorting gives way to "TITLE_DESC" once the
    // theme switches to that. The memo keeps the object stable for hooks that depend on it.
    const filters = useMemo(
        () => (chosen.themeSorting === themeSorting ? chosen.filters : { ...chosen.filters, sorting: themeSorting }),
        [chosen, themeSorting],
    )
    return {
        filters,
        // Builds on the effective filters, not the stored ones. Otherwise an outdated sorting
        // would return, marked as current.
        changeFilters: (changes: Partial<CollectionFilters>) =>
            choose({ filters: { ...filters, ...changes }, themeSorting }),
        resetFilters: () => choose({ filters: DETAILED_LIBRARY_DEFAULT_FILTERS, themeSorting }),
    }
}
