import { useAtom } from "jotai"
import { ArrowDownUp, FilterX } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { FilterSelect } from "@/discover/filters/filter-fields"
import {
    AnimeFormatFilter,
    ReleaseStatusFilter,
    SeasonFilter,
    TagsFilter,
    YearFilter,
} from "@/discover/filters/media-filter-fields"
import { Switch } from "@/ui/fields/switch"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { differsFromDefault } from "../collection/collection-filters"
import { ANIME_COLLECTION_SORTING_OPTIONS } from "../collection/collection-sorting-options"
import {
    DETAILED_LIBRARY_DEFAULT_FILTERS,
    type DetailedLibraryTab,
    detailedLibrarySelectedListAtom,
} from "./detailed-library-state"
import { useDetailedLibraryFilters } from "./use-detailed-library-filters"

const TABS: { name: string; value: DetailedLibraryTab }[] = [
    { name: "Lists", value: "-" },
    { name: "All", value: "all" },
    { name: "Watching", value: "CURRENT" },
    { name: "Planning", value: "PLANNING" },
    { name: "Paused", value: "PAUSED" },
    { name: "Completed", value: "COMPLETED" },
    { name: "Dropped", value: "DROPPED" },
]

/** Controls that select and filter the lists of the detailed library. */
export function DetailedLibraryFilters() {
    const [selectedList, selectList] = useAtom(detailedLibrarySelectedListAtom)
    return (
        <div data-detailed-library-view-search-options-container className="space-y-stack">
            <StaticTabs
                aria-label="Lists"
                className="justify-center-safe"
                items={TABS.map(({ name, value }) => ({
                    name,
                    isCurrent: value === selectedList,
                    onClick: () => selectList(value),
                }))}
            />
            <FilterGrid />
        </div>
    )
}

function FilterGrid() {
    const { filters, changeFilters, resetFilters } = useDetailedLibraryFilters()
    const canReset = differsFromDefault(filters, DETAILED_LIBRARY_DEFAULT_FILTERS)
    const showsAdultContent = !!useServerStatus()?.settings?.anilist?.enableAdultContent
    return (
        <div
            data-detailed-library-view-search-options-grid
            className="grid grid-cols-2 items-start gap-2 md:grid-cols-4 xl:flex"
        >
            <FilterSelect
                label="Sorting"
                fieldClass="col-span-2"
                icon={ArrowDownUp}
                options={ANIME_COLLECTION_SORTING_OPTIONS}
                value={filters.sorting || DETAILED_LIBRARY_DEFAULT_FILTERS.sorting}
                isSet={filters.sorting !== DETAILED_LIBRARY_DEFAULT_FILTERS.sorting}
                onChange={(sorting) => changeFilters({ sorting })}
            />
            <AnimeFormatFilter value={filters.format} onChange={(format) => changeFilters({ format })} />
            <ReleaseStatusFilter value={filters.status} onChange={(status) => changeFilters({ status })} />
            <TagsFilter
                includesAdult={filters.isAdult && showsAdultContent}
                chosen={filters.tags}
                onChange={(chosen) => changeFilters({ tags: chosen })}
            />
            <SeasonFilter value={filters.season} onChange={(season) => changeFilters({ season })} />
            <YearFilter
                latestYear={new Date().getFullYear()}
                value={filters.year?.toString()}
                onChange={(year) => changeFilters({ year })}
            />
            <div className="flex h-10 shrink-0 items-center gap-4">
                <NamedIconButton
                    label="Reset filters"
                    intent={canReset ? "alert" : "gray-subtle"}
                    icon={<FilterX />}
                    disabled={!canReset}
                    onClick={resetFilters}
                />
                {showsAdultContent && (
                    <Switch
                        label="Adult"
                        value={filters.isAdult}
                        onValueChange={(isAdult) => changeFilters({ isAdult })}
                        fieldClass="w-fit"
                    />
                )}
            </div>
        </div>
    )
}
