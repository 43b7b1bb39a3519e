import { useAtom } from "jotai"
import { useMemo } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { detailedLibraryFiltersAtom } from "./detailed-library-state"

/** The filters with the sorting that holds. */
export function useDetailedLibraryFilters() {
    const { animeLibraryCollectionDefaultSorting } = useThemeSettings()
    const [chosen, setFilters] = useAtom(detailedLibraryFiltersAtom)
    const filters = useMemo(
        () => ({ ...chosen, sorting: chosen.sorting ?? animeLibraryCollectionDefaultSorting }),
        [chosen, animeLibraryCollectionDefaultSorting],
    )
    return { filters, setFilters }
}
