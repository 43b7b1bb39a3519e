import { useAtomValue } from "jotai"
import { memo, useDeferredValue, useMemo } from "react"
import type { EntryType } from "@/core/records/list-entry"
import { capitalizeWord } from "@/entry/media/media-labels"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { type AnilistCollectionLists, SHOWN_STATUSES } from "./anilist-list-groups"
import { AnilistListSection } from "./anilist-list-section"
import { AnilistListsSearchOptions } from "./anilist-lists-search-options"
import {
    ALL_LISTS,
    anilistListsFiltersAtom,
    anilistListsSearchTextAtom,
    anilistListsSelectedListAtom,
} from "./anilist-lists-state"
import { ListsFailure } from "./lists-failure"
import { useAnilistCollectionLists } from "./use-anilist-collection-lists"
import { useRawAnilistLists } from "./use-raw-anilist-lists"

/** The user's AniList lists of one type, below what narrows them. */
export function AnilistListsView({ type }: { type: EntryType }) {
    // What is typed next does not wait for the lists.
    const filters = useDeferredValue(useDebounce(useAtomValue(anilistListsFiltersAtom)))
    const searchText = useDeferredValue(useDebounce(useAtomValue(anilistListsSearchTextAtom)))
    const { statusLists, customLists, hasArrived, hasFailed, retry } = useAnilistCollectionLists(
        searchText,
        type,
        filters,
    )
    // The other tab's lists are there when the user turns to them.
    useRawAnilistLists(type === "anime" ? "manga" : "anime", hasArrived)

    const customListNames = useMemo(() => Array.from(new Set(customLists.map(({ name }) => name))), [customLists])
    const chosenList = useAtomValue(anilistListsSelectedListAtom)
    // The other type may have had a list that this one lacks.
    const isOffered = [...SHOWN_STATUSES, ...customListNames].includes(chosenList)
    const selectedList = isOffered ? chosenList : ALL_LISTS
    return (
        <div data-anilist-collection-lists-stack className="space-y-section">
            <AnilistListsSearchOptions customLists={customListNames} selectedList={selectedList} />
            {hasFailed && <ListsFailure retry={retry} />}
            {hasArrived && (
                <Sections statusLists={statusLists} customLists={customLists} selectedList={selectedList} type={type} />
            )}
        </div>
    )
}

interface SectionsProps extends AnilistCollectionLists {
    selectedList: string
    type: EntryType
}

const Sections = memo(function Sections({ statusLists, customLists, selectedList, type }: SectionsProps) {
    const isShown = (name: string | null | undefined) => selectedList === ALL_LISTS || selectedList === name
    const shownStatusLists = statusLists.filter(({ status }) => isShown(status))
    const shownCustomLists = customLists.filter(({ name }) => isShown(name))
    if ([...shownStatusLists, ...shownCustomLists].every(({ entries }) => entries.length === 0)) {
        return (
            <p className="rounded-xl border border-dashed px-4 py-8 text-center text-muted text-sm">No {type} here</p>
        )
    }
    return (
        <>
            {shownStatusLists.map((list) => (
                <AnilistListSection
                    key={list.status}
                    heading={capitalizeWord(list.status)}
                    isCounted
                    list={list}
                    type={type}
                />
            ))}
            {shownCustomLists.map((list, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: two lists may have one name
                <AnilistListSection key={index} heading={list.name} list={list} type={type} />
            ))}
        </>
    )
})
