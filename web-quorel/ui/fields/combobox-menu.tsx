/*
 * Filters and ranks options by a search text and hands the result to a virtualized list. The
 * search text is the only state kept here. The chosen values come in through `values` and a pick
 * goes out through `onPick`, so the parent decides whether it selects or deselects.
 */
import { cva } from "class-variance-authority"
import { defaultFilter } from "cmdk"
import { Check } from "lucide-react"
import { type ReactNode, useMemo, useState } from "react"
import type { SelectOption } from "@/ui/fields/select-option"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import {
    Command,
    CommandEmpty,
    CommandGroup,
    CommandInput,
    CommandList,
    type CommandProps,
} from "@/ui/overlays/command-menu"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"

const COMBOBOX_MENU_STYLES = defineStyles({
    checkIcon: cva("UI-Combobox__checkIcon mr-2 size-4 shrink-0 data-[selected=false]:opacity-0"),
})

interface ComboboxMenuProps {
    options: SelectOption[]
    values: string[]
    optionHeight?: number
    onPick: (value: string) => void
    onTextChange?: (text: string) => void
    placeholder?: string
    emptyMessage?: ReactNode
    checkIconClass?: string
    commandProps?: CommandProps
}

/**
 * Shows a search field above the options of an open combobox. The list is virtualized, because there may be thousands
 * of options.
 */
export function ComboboxMenu({
    options,
    values,
    optionHeight = 36,
    onPick,
    onTextChange,
    placeholder,
    emptyMessage,
    checkIconClass,
    commandProps: { filter = matchText, shouldFilter = true, ...commandProps } = {},
}: ComboboxMenuProps) {
    const [search, setSearch] = useState("")
    // An empty search skips the filter, so the options keep their given order. With `shouldFilter`
    // off they are shown as passed, which suits a caller that searches by itself through
    // `onTextChange`. A `filter` created anew on every render would defeat the memo.
    const found = useMemo(
        () => (search && shouldFilter ? findOptions(options, search, filter) : options),
        [options, search, shouldFilter, filter],
    )
    const isChosen = ({ value }: SelectOption) => values.includes(value)
    // `Command` must not filter again, because `found` is already filtered and sorted, and a
    // virtualized list doesn't mount every row.
    return (
        <Command {...commandProps} shouldFilter={false}>
            <CommandInput
                placeholder={placeholder}
                value={search}
                onValueChange={(text) => {
                    setSearch(text)
                    onTextChange?.(text)
                }}
            />
            <CommandList>
                <CommandEmpty>{emptyMessage}</CommandEmpty>
                <CommandGroup>
                    <CommandVirtualItems
                        rows={found}
                        getValue={getValue}
                        isDisabled={isDisabled}
                        isChecked={isChosen}
                        usualHeight={optionHeight}
                        onSelect={({ value }) => onPick(value)}
                    >
                        {(option) => (
                            <>
                                <Check
                                    data-selected={isChosen(option)}
                                    className={cn(COMBOBOX_MENU_STYLES.checkIcon(), checkIconClass)}
                                />
                                {option.label}
                            </>
                        )}
                    </CommandVirtualItems>
                </CommandGroup>
            </CommandList>
        </Command>
    )
}

/**
 * Plain text for the search and for the badges of chosen values, because a label can be markup.
 * Without `textValue`, an option with the value "1" is searched as "1".
 */
export const textOf = ({ textValue, value }: SelectOption) => textValue ?? value

/**
 * Rows are identified by value, since two options may share the same text.
 */
const getValue = ({ value }: SelectOption) => value

const isDisabled = ({ disabled }: SelectOption) => !!disabled

type Filter = NonNullable<CommandProps["filter"]>

/** Searches an option's text instead of its value. */
const matchText: Filter = (_value, search, keywords = []) => defaultFilter(keywords.join(" "), search)

/** Returns the matching options, best match first. */
function findOptions(options: SelectOption[], search: string, filter: Filter): SelectOption[] {
    // The text is passed as the single keyword, which is where `matchText` looks. A score of 0
    // drops the option. The sort works on a new array, so `options` isn't reordered, and equal
    // scores keep their original order.
    return options
        .map((option) => ({ option, score: filter(option.value, search, [textOf(option)]) }))
        .filter(({ score }) => score > 0)
        .sort((one, other) => other.score - one.score)
        .map(({ option }) => option)
}
