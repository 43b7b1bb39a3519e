/*
 * Renders the search field, filter buttons and result count above a long list. It has no state of
 * its own: the caller passes in the current search and filter, and each change goes back through a
 * callback. The filter props are optional, so a list without filters shows just the search and the
 * count.
 */
import { Search } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"

export interface ListFilter<Value extends string> {
    value: Value
    label: string
}

/**
 * `Value` ties the buttons to the caller's filter type, so `filter` and `onFilterChange` accept
 * the same values that `filters` offers.
 */
interface ListToolsProps<Value extends string> {
    placeholder: string
    search: string
    onSearchChange: (search: string) => void
    filters?: ListFilter<Value>[]
    filter?: Value
    onFilterChange?: (filter: Value) => void
    /** Number of results with their unit, such as "12 files". */
    count: string
}

/** Search and filters for the long list below. Stays visible while the page scrolls. */
export function ListTools<Value extends string = never>({
    placeholder,
    search,
    onSearchChange,
    filters = [],
    filter,
    onFilterChange,
    count,
}: ListToolsProps<Value>) {
    // The active filter is marked by its color and by `aria-pressed`, so that it isn't conveyed by
    // color alone.
    return (
        <div className="sticky top-(--title-bar-height) z-10 flex flex-wrap items-center gap-2 bg-background py-2">
            <TextInput
                aria-label={placeholder}
                placeholder={placeholder}
                leftIcon={<Search />}
                value={search}
                onValueChange={onSearchChange}
                fieldClass="w-full sm:w-80"
            />
            {filters.map(({ value, label }) => (
                <Button
                    key={value}
                    size="sm"
                    intent={value === filter ? "white-subtle" : "gray-basic"}
                    aria-pressed={value === filter}
                    onClick={() => onFilterChange?.(value)}
                >
                    {label}
                </Button>
            ))}
            <span className="ml-auto text-muted text-sm tabular-nums">{count}</span>
        </div>
    )
}
