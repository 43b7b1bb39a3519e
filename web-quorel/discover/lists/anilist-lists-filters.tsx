/*
 * Draws the filter fields of the lists page and writes each choice into the shared filters atom,
 * from which the lists are filtered. The media type decides which fields exist: format and season
 * appear only for anime. The server's adult content setting decides whether the Adult switch
 * appears and whether adult tags can be included.
 */
import { useAtom, useAtomValue } from "jotai"
import { ArrowDownUp } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { type CollectionFilters, DEFAULT_LIST_FILTERS } from "@/library/collection/collection-filters"
import { COLLECTION_SORTING_OPTIONS } from "@/library/collection/collection-sorting-options"
import { Switch } from "@/ui/fields/switch"
import { cn } from "@/ui/foundation/class-names"
import { FilterSelect } from "../filters/filter-fields"
import {
    AnimeFormatFilter,
    GenresFilter,
    ReleaseStatusFilter,
    SeasonFilter,
    TagsFilter,
    YearFilter,
} from "../filters/media-filter-fields"
import { keepOfferedTags } from "../filters/offered-tags"
import { anilistListsFiltersAtom, anilistListsTypeAtom } from "./anilist-lists-state"

/** Number of future years in the year filter, for announced media. */
const YEARS_AHEAD = 2

export function AnilistListsFilters() {
    const [filters, setFilters] = useAtom(anilistListsFiltersAtom)
    // Anime has seven fields and manga five, which is why the column counts of the grid differ on
    // wide screens.
    const isAnime = useAtomValue(anilistListsTypeAtom) === "anime"
    // The server status or its nested settings can be absent. That counts as false, so the Adult
    // switch stays hidden until the setting is known to be on.
    const showsAdultContent = !!useServerStatus()?.settings?.anilist?.enableAdultContent
    // Merges into the latest filters, so a field passes only what it changes and the others keep
    // their values. The Adult switch passes its flag and the tags together, and gives
    // keepOfferedTags the new flag, because the filters still hold the old one at that moment.
    const changeFilters = (changes: Partial<CollectionFilters>) => setFilters((before) => ({ ...before, ...changes }))
    return (
        <>
            <div
                data-anilist-collection-lists-search-options-grid
                className={cn("grid grid-cols-2 items-start gap-2", isAnime ? "xl:grid-cols-7" : "lg:grid-cols-5")}
            >
                <GenresFilter chosen={filters.genre} onChange={(genre) => changeFilters({ genre })} />
                <TagsFilter
                    includesAdult={filters.isAdult && showsAdultContent}
                    chosen={filters.tags}
                    onChange={(tags) => changeFilters({ tags })}
                />
                <FilterSelect
                    label="Sorting"
                    // In the two-column layout, this field fills a row. Otherwise the last row would have a gap.
                    fieldClass={isAnime ? "max-xl:col-span-2" : "max-lg:col-span-2"}
                    icon={ArrowDownUp}
                    options={COLLECTION_SORTING_OPTIONS}
                    value={filters.sorting || DEFAULT_LIST_FILTERS.sorting}
                    isSet={filters.sorting !== DEFAULT_LIST_FILTERS.sorting}
                    onChange={(sorting) => changeFilters({ sorting })}
                />
                {isAnime && (
                    <AnimeFormatFilter value={filters.format} onChange={(format) => changeFilters({ format })} />
                )}
                <ReleaseStatusFilter value={filters.status} onChange={(status) => changeFilters({ status })} />
                {isAnime && <SeasonFilter value={filters.season} onChange={(season) => changeFilters({ season })} />}
                <YearFilter
                    latestYear={new Date().getFullYear() + YEARS_AHEAD}
                    value={filters.year?.toString()}
                    onChange={(year) => changeFilters({ year })}
                />
            </div>
            {showsAdultContent && (
                <Switch
                    label="Adult"
                    value={filters.isAdult}
                    onValueChange={(isAdult) =>
                        changeFilters({ isAdult, tags: keepOfferedTags(filters.tags, isAdult) })
                    }
                    fieldClass="w-fit"
                />
            )}
        </>
    )
}
