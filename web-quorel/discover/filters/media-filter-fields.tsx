/*
 * Defines the ready-made filters for media lists, each pairing a label, icon and placeholder with
 * its options. Those with a single value build on `FilterSelect`, while genres and tags allow
 * several and build on `FilterPicker`. The chosen values belong to the caller, which receives each
 * change through `onChange`.
 */
import { CalendarDays, Clapperboard, Leaf, RadioTower, Shapes, Tags } from "lucide-react"
import { ANIME_FORMAT_OPTIONS, GENRES, SEASONS, STATUS_OPTIONS } from "../media-filter-options"
import { FilterPicker, type FilterPickerProps, FilterSelect } from "./filter-fields"
import { getOfferedTags } from "./offered-tags"

interface MediaFilterProps {
    value: string | null | undefined
    /** Called with an empty string to remove the filter. */
    onChange: (value: string) => void
}

export function AnimeFormatFilter(props: MediaFilterProps) {
    return (
        <FilterSelect
            label="Format"
            icon={Clapperboard}
            placeholder="All formats"
            options={ANIME_FORMAT_OPTIONS}
            {...props}
        />
    )
}

export function ReleaseStatusFilter(props: MediaFilterProps) {
    return (
        <FilterSelect label="Status" icon={RadioTower} placeholder="All statuses" options={STATUS_OPTIONS} {...props} />
    )
}

/**
 * The value is the uppercase form of the displayed name, so "Winter" would be passed on as
 * "WINTER".
 */
const SEASON_OPTIONS = SEASONS.map((name) => ({ value: name.toUpperCase(), label: name }))

export function SeasonFilter(props: MediaFilterProps) {
    return <FilterSelect label="Season" icon={Leaf} placeholder="All seasons" options={SEASON_OPTIONS} {...props} />
}

/**
 * Includes the latest year itself: with 2025 as the latest, the list runs from 2025 down to 1956.
 */
const YEAR_COUNT = 70

/**
 * `latestYear` is taken out of the props so that it isn't passed on to the select. A chosen year
 * outside the range still appears, because `FilterSelect` adds a missing value to its options.
 */
export function YearFilter({ latestYear, ...props }: MediaFilterProps & { latestYear: number }) {
    const years = Array.from({ length: YEAR_COUNT }, (_, age) => String(latestYear - age))
    return (
        <FilterSelect
            label="Year"
            icon={CalendarDays}
            placeholder="Timeless"
            options={years.map((year) => ({ value: year, label: year }))}
            {...props}
        />
    )
}

type MediaNamesFilterProps = Pick<FilterPickerProps, "chosen" | "onChange" | "keepsIcon">

export function GenresFilter(props: MediaNamesFilterProps) {
    // Include unknown genres from the URL, so that the user can remove them.
    const names = [...new Set([...GENRES, ...(props.chosen ?? [])])]
    return <FilterPicker label="Genres" icon={Shapes} placeholder="All genres" names={names} keepsIcon {...props} />
}

/**
 * Unlike the genres, chosen tags aren't added to the names, so the options depend on
 * `includesAdult` alone.
 */
export function TagsFilter({ includesAdult, ...props }: MediaNamesFilterProps & { includesAdult: boolean }) {
    return (
        <FilterPicker
            label="Tags"
            icon={Tags}
            placeholder="All tags"
            names={getOfferedTags(includesAdult)}
            {...props}
        />
    )
}
