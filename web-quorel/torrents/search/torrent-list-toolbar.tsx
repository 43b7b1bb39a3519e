/*
 * Draws the number of results, a filter menu and a button for each sort field. Neither the sorting
 * nor the filters are stored here: both come in as props, clicks are reported through the two
 * callbacks, and the display changes once the parent passes new values. A sort button reports only
 * its field, so the parent has to work out the direction.
 */
import { ArrowDownWideNarrow, ArrowUpDown, ArrowUpNarrowWide, ListFilter } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"
import { Separator } from "@/ui/layout/separator"
import { Popover } from "@/ui/overlays/popover"
import { RESULT_FILTERS, type ResultFilterName, type TorrentResultFilters } from "./result-filters"
import { SORT_FIELDS, type TorrentSortDirection, type TorrentSortField } from "./result-sorting"

interface TorrentListToolbarProps {
    resultCount: number
    /**
     * If null, no button is marked as active.
     */
    sortField: TorrentSortField | null
    sortDirection: TorrentSortDirection | null
    /**
     * Holds the names of the filters that are on, so an empty collection means that nothing is
     * filtered.
     */
    filters: TorrentResultFilters
    onSortChange: (field: TorrentSortField) => void
    /**
     * `isOn` is the state the user asks for, not the current one.
     */
    onFilterChange: (name: ResultFilterName, isOn: boolean) => void
}

const DIRECTION_ICONS = { asc: ArrowUpNarrowWide, desc: ArrowDownWideNarrow }
/**
 * Needs an entry for each of the `SORT_FIELDS`, because the buttons take both their text and their
 * accessible name from here.
 */
const SORT_LABELS = { seeders: "Seeders", size: "Size", date: "Date", resolution: "Resolution" }
/**
 * Used in accessible names such as "Size, descending", because the direction is otherwise visible
 * only as an icon.
 */
const DIRECTION_NAMES = { asc: "ascending", desc: "descending" }

export function TorrentListToolbar({
    resultCount,
    sortField,
    sortDirection,
    filters,
    onSortChange,
    onFilterChange,
}: TorrentListToolbarProps) {
    return (
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
            <p className="text-muted-highlight text-sm tabular-nums">{resultCount} results</p>
            <div className="-mx-1.5 flex flex-wrap items-center sm:mx-0 sm:gap-1">
                <FilterMenu filters={filters} onFilterChange={onFilterChange} />
                {SORT_FIELDS.map((field) => {
                    // Only the active field gets a direction. With `sortField` "size" and
                    // `sortDirection` "desc", the size button gets "desc" and the others get null,
                    // which gives them the neutral icon and the plainer style.
                    const direction = field === sortField ? sortDirection : null
                    const Icon = direction ? DIRECTION_ICONS[direction] : ArrowUpDown
                    const label = SORT_LABELS[field]
                    return (
                        <Button
                            key={field}
                            intent={direction ? "gray-subtle" : "gray-basic"}
                            size="sm"
                            leftIcon={<Icon />}
                            iconSpacing="0.35rem"
                            aria-label={direction ? `${label}, ${DIRECTION_NAMES[direction]}` : label}
                            className="px-1.5 sm:px-2.5"
                            onClick={() => onSortChange(field)}
                        >
                            {label}
                        </Button>
                    )
                })}
            </div>
        </div>
    )
}

/**
 * This list and the next one set the grouping and order in the menu. A filter that is in neither
 * of them has no checkbox, even if `RESULT_FILTERS` defines it.
 */
const LANGUAGE_FILTERS: ResultFilterName[] = ["multiSubs", "dubbed"]
const CODEC_FILTERS: ResultFilterName[] = [
    "videoHevc",
    "videoAv1",
    "audioAac",
    "audioAc3",
    "audioDts",
    "audioEac3",
    "audioOpus",
    "audioFlac",
]

function FilterMenu({ filters, onFilterChange }: Pick<TorrentListToolbarProps, "filters" | "onFilterChange">) {
    // The comparison with `true` turns whatever the checkbox reports into a boolean; anything but
    // `true` switches the filter off.
    const drawFilter = (name: ResultFilterName) => (
        <Checkbox
            key={name}
            label={RESULT_FILTERS[name].label}
            value={filters.has(name)}
            onValueChange={(value) => onFilterChange(name, value === true)}
        />
    )
    // Marks the button itself, because the checkboxes can't be seen while the menu is closed.
    const isFiltering = filters.size > 0
    return (
        <Popover
            className="w-80 space-y-3"
            trigger={
                <Button
                    intent={isFiltering ? "gray-subtle" : "gray-basic"}
                    size="sm"
                    leftIcon={<ListFilter className={cn(isFiltering && "motion-safe:animate-bounce")} />}
                    iconSpacing="0.35rem"
                    className="px-1.5 sm:px-2.5"
                >
                    Filters
                </Button>
            }
        >
            <p className="text-muted text-sm">Filters are based on torrent names and can miss some results.</p>
            {LANGUAGE_FILTERS.map(drawFilter)}
            <Separator />
            <div className="grid grid-cols-2 gap-3">{CODEC_FILTERS.map(drawFilter)}</div>
        </Popover>
    )
}
