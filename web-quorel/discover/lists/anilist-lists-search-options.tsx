/*
 * Draws the controls above the lists: the list select, the title search, the reset button and the
 * filter fields. Choices go into shared atoms instead of callbacks, and the parent passes back the
 * list that is actually in effect.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { FilterX } from "lucide-react"
import type { ListStatus } from "@/core/records/list-entry"
import { Select } from "@/ui/fields/select"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { AnilistListsFilters } from "./anilist-lists-filters"
import { AnilistListsSearchInput } from "./anilist-lists-search-input"
import {
    ALL_LISTS,
    anilistListsSelectedListAtom,
    areAnilistListsFilteredAtom,
    resetAnilistListsAtom,
} from "./anilist-lists-state"

interface AnilistListsSearchOptionsProps {
    /**
     * Must be free of duplicates, because each name becomes the value of an option.
     */
    customListNames: string[]
    /**
     * The list in effect rather than the stored choice. A custom list that doesn't exist for this
     * media type arrives as ALL_LISTS, so the select has a matching option.
     */
    selectedList: string
}

/**
 * Offered even if the user has no list with that status; choosing such a status shows a note
 * instead of sections.
 */
const STATUS_OPTIONS: { value: ListStatus; label: string }[] = [
    { value: "CURRENT", label: "Watching" },
    { value: "REPEATING", label: "Repeating" },
    { value: "PLANNING", label: "Planning" },
    { value: "PAUSED", label: "Paused" },
    { value: "COMPLETED", label: "Completed" },
    { value: "DROPPED", label: "Dropped" },
]

/** Selects which lists are shown, and filters them. */
export function AnilistListsSearchOptions({ customListNames, selectedList }: AnilistListsSearchOptionsProps) {
    const selectList = useSetAtom(anilistListsSelectedListAtom)
    const isFiltered = useAtomValue(areAnilistListsFilteredAtom)
    // Clears the filters and the search text but keeps the selected list. After a reset with
    // Completed selected, Completed stays selected and the button is disabled.
    const reset = useSetAtom(resetAnilistListsAtom)
    return (
        <div data-anilist-collection-lists-search-options-stack className="space-y-2">
            <div
                data-anilist-collection-lists-search-options-container
                className="flex flex-col gap-2 md:flex-row md:items-center"
            >
                <Select
                    aria-label="List"
                    fieldClass="md:w-[200px]"
                    options={[
                        { value: ALL_LISTS, label: "All lists" },
                        ...STATUS_OPTIONS,
                        ...customListNames.map((name) => ({ value: name, label: name })),
                    ]}
                    value={selectedList}
                    onValueChange={selectList}
                />
                <div data-anilist-collection-lists-search-options-actions className="flex grow items-center gap-2">
                    <AnilistListsSearchInput />
                    <NamedIconButton
                        label="Reset filters"
                        intent={isFiltered ? "alert" : "gray-subtle"}
                        icon={<FilterX />}
                        disabled={!isFiltered}
                        onClick={reset}
                    />
                </div>
            </div>
            <AnilistListsFilters />
        </div>
    )
}
