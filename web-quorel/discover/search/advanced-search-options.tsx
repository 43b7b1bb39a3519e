/*
 * Renders the controls that change the filters of a search. The parent owns the filters: controls
 * display values from `shownFilters`, but report a complete new set, built from `filters`, through
 * `onChange`. Which controls appear, and the choices for format and sorting, depend on the media
 * type. Local state holds only the latest year and a counter that remounts the title field on a
 * reset.
 */
import { ArrowDownUp, Clapperboard, FilterX, Globe, Star } from "lucide-react"
import { useState } from "react"
import type { EntryType } from "@/core/records/list-entry"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { FilterSelect } from "../filters/filter-fields"
import { GenresFilter, ReleaseStatusFilter, SeasonFilter, TagsFilter, YearFilter } from "../filters/media-filter-fields"
import { COUNTRY_OPTIONS, MEDIA_TYPE_OPTIONS } from "../media-filter-options"
import {
    type AdvancedSearchFilters,
    DEFAULT_FILTERS,
    DEFAULT_SORTING,
    FORMAT_OPTIONS,
    isAnyFilterSet,
    SORTING_OPTIONS,
} from "./advanced-search-filters"
import { AdvancedSearchTitleInput } from "./advanced-search-title-input"

/**
 * Added to the current year for the year filter: options mounted in 2024 pass 2026 as the latest
 * year.
 */
const YEARS_AHEAD = 2
/**
 * The scores are strings like the other filter values. `toFilterQueryValue` turns "8" into the
 * number 8 for the request.
 */
const SCORE_OPTIONS = ["9", "8", "7", "6", "5", "4", "3", "2", "1"].map((score) => ({ value: score, label: score }))

interface AdvancedSearchOptionsProps {
    filters: AdvancedSearchFilters
    /** The filters that apply to the search. `filters` also contains hidden ones. */
    shownFilters: AdvancedSearchFilters
    /**
     * Decides only whether the adult switch is rendered. The parent has already applied the
     * setting to `shownFilters`.
     */
    showsAdultContent: boolean
    /**
     * Receives the complete set of filters, not just the changed ones.
     */
    onChange: (filters: AdvancedSearchFilters) => void
}

export function AdvancedSearchOptions({
    filters,
    shownFilters: shown,
    showsAdultContent,
    onChange,
}: AdvancedSearchOptionsProps) {
    const { type } = shown
    const isAnime = type === "anime"
    const [resetCount, setResetCount] = useState(0)
    // Computed once per mount, so rendering again doesn't change the range of years.
    const [latestYear] = useState(() => new Date().getFullYear() + YEARS_AHEAD)
    // Merges into `filters` instead of `shown`, so that hidden values survive. A season chosen for
    // anime is still there after the user switches to manga, changes the genre, and switches back.
    // Changes that belong together must go into one call, because each call starts from the
    // filters of the current render.
    const change = (changes: Partial<AdvancedSearchFilters>) => onChange({ ...filters, ...changes })
    // Also true if only a hidden filter is set, since a reset clears those too. The type alone
    // doesn't count.
    const canReset = isAnyFilterSet(filters)

    // Starts from the defaults instead of `filters`, which also clears the hidden values. Only the
    // type is kept, so a manga search remains one.
    function reset() {
        // The title field reads its title only when it mounts, so new filters alone would leave
        // the old text in it. The new field also takes the focus.
        setResetCount(resetCount + 1)
        onChange({ ...DEFAULT_FILTERS, type })
    }

    // Created up front because its place in the grid depends on the type: before the season for
    // anime, but after the country for manga.
    const format = (
        <FilterSelect
            label="Format"
            icon={Clapperboard}
            placeholder="All formats"
            options={FORMAT_OPTIONS[type]}
            value={shown.format}
            onChange={(chosen) => change({ format: chosen })}
        />
    )
    // Sorting and status are lists in the filters, while their controls hold a single value. They
    // read the first item and write a list of one, so choosing "Releasing" after "Finished" gives
    // ["RELEASING"].
    return (
        <div
            data-advanced-search-options-container
            // In wide windows, stays in view next to the results. The padding leaves space for focus rings.
            className="space-y-4 xl:sticky xl:top-[max(2.25rem,var(--title-bar-height))] xl:-m-1 xl:max-h-[calc(100dvh-3rem)] xl:self-start xl:overflow-y-auto xl:p-1"
        >
            <div data-advanced-search-options-header className="flex flex-col gap-2 md:flex-row xl:flex-col">
                <AdvancedSearchTitleInput
                    // Remount the field on a reset, to also discard text that was typed a moment ago.
                    key={resetCount}
                    title={shown.title}
                    onSettle={(title) => change({ title })}
                />
                <Select
                    aria-label="Type"
                    options={MEDIA_TYPE_OPTIONS}
                    value={type}
                    onValueChange={(chosen) => change({ type: chosen as EntryType })}
                />
                <FilterSelect
                    label="Sorting"
                    icon={ArrowDownUp}
                    options={SORTING_OPTIONS[type]}
                    value={shown.sorting?.[0] ?? DEFAULT_SORTING}
                    isSet={!!shown.sorting?.length && shown.sorting[0] !== DEFAULT_SORTING}
                    onChange={(sorting) => change({ sorting: [sorting] })}
                />
            </div>
            <div
                data-advanced-search-options-content
                className="grid grid-cols-2 items-start gap-2 md:grid-cols-3 xl:grid-cols-1"
            >
                <GenresFilter chosen={shown.genre} onChange={(genre) => change({ genre })} />
                <div data-advanced-search-options-tags>
                    <TagsFilter
                        keepsIcon
                        includesAdult={shown.isAdult}
                        chosen={shown.tags}
                        onChange={(tags) => change({ tags })}
                    />
                </div>
                {isAnime && format}
                {!isAnime && (
                    <FilterSelect
                        label="Country"
                        icon={Globe}
                        placeholder="All countries"
                        options={COUNTRY_OPTIONS}
                        value={shown.countryOfOrigin}
                        onChange={(countryOfOrigin) => change({ countryOfOrigin })}
                    />
                )}
                {!isAnime && format}
                {isAnime && <SeasonFilter value={shown.season} onChange={(season) => change({ season })} />}
                <YearFilter latestYear={latestYear} value={shown.year} onChange={(year) => change({ year })} />
                <ReleaseStatusFilter
                    value={shown.status?.[0]}
                    onChange={(status) => change({ status: status ? [status] : undefined })}
                />
                <FilterSelect
                    label="Minimum score"
                    icon={Star}
                    placeholder="All scores"
                    options={SCORE_OPTIONS}
                    value={shown.minScore}
                    onChange={(minScore) => change({ minScore })}
                />
                <div className="flex h-10 items-center justify-between gap-4">
                    {showsAdultContent && (
                        <Switch label="Adult" value={shown.isAdult} onValueChange={(isAdult) => change({ isAdult })} />
                    )}
                    <NamedIconButton
                        label="Reset filters"
                        intent={canReset ? "alert" : "gray-subtle"}
                        disabled={!canReset}
                        icon={<FilterX />}
                        onClick={reset}
                    />
                </div>
            </div>
        </div>
    )
}
