import { useAtomValue } from "jotai"
import { memo, useDeferredValue, useMemo, useState } from "react"
import type { EntryType } from "@/core/records/list-entry"
import { capitalizeWord } from "@/entry/media/media-labels"
import { LibraryListsSkeleton } from "@/library/collection/library-lists-skeleton"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { AppLink } from "@/ui/navigation/app-link"
import { type AnilistCollectionLists, SHOWN_STATUSES } from "./anilist-list-groups"
import { AnilistListSection } from "./anilist-list-section"
import { AnilistListsSearchOptions } from "./anilist-lists-search-options"
import {
    ALL_LISTS,
    anilistListsFiltersAtom,
    anilistListsSearchTextAtom,
    anilistListsSelectedListAtom,
    areAnilistListsFilteredAtom,
} from "./anilist-lists-state"
import { ListsContent } from "./lists-content"
import { useAnilistCollectionLists } from "./use-anilist-collection-lists"
import { useRawAnilistLists } from "./use-raw-anilist-lists"

/** The user's AniList lists of one media type, below their filters. */
export function AnilistListsView({ type }: { type: EntryType }) {
    // Deferred, so that rendering the lists doesn't block typing.
    const filters = useDeferredValue(useDebounce(useAtomValue(anilistListsFiltersAtom)))
    const searchText = useDeferredValue(useDebounce(useAtomValue(anilistListsSearchTextAtom)))
    const { statusLists, customLists, request } = useAnilistCollectionLists(searchText, type, filters)
    const hasArrived = request.data !== undefined
    const [wereListsCached] = useState(hasArrived)
    // Load the lists of the other media type in advance.
    useRawAnilistLists(type === "anime" ? "manga" : "anime", hasArrived)

    const customListNames = useMemo(() => Array.from(new Set(customLists.map(({ name }) => name))), [customLists])
    const chosenList = useAtomValue(anilistListsSelectedListAtom)
    // Show all lists if the selected one doesn't exist for this media type.
    const isOffered = [...SHOWN_STATUSES, ...customListNames].includes(chosenList)
    const selectedList = isOffered ? chosenList : ALL_LISTS
    return (
        <div data-anilist-collection-lists-stack className="space-y-section">
            <AnilistListsSearchOptions customListNames={customListNames} selectedList={selectedList} />
            <ListsContent request={request} placeholder={<LibraryListsSkeleton className="p-0" />}>
                <Sections
                    statusLists={statusLists}
                    customLists={customLists}
                    selectedList={selectedList}
                    type={type}
                    wereListsCached={wereListsCached}
                />
            </ListsContent>
        </div>
    )
}

interface SectionsProps extends AnilistCollectionLists {
    selectedList: string
    type: EntryType
    /**
     * True if the lists were already cached when this view was opened. All lists are then rendered immediately, so that
     * the page is tall enough to restore the scroll position.
     */
    wereListsCached: boolean
}

const Sections = memo(function Sections({
    statusLists,
    customLists,
    selectedList,
    type,
    wereListsCached,
}: SectionsProps) {
    const sections = [
        ...statusLists.map((list) => ({ list, name: list.status, heading: capitalizeWord(list.status) })),
        ...customLists.map((list) => ({ list, name: list.name, heading: list.name })),
    ].filter(({ list, name }) => list.entries.length > 0 && (selectedList === ALL_LISTS || selectedList === name))
    // Unless the lists were cached, initially render only the first list, so that the page appears sooner.
    const drawnCount = useDeferredValue(sections.length, wereListsCached ? sections.length : 1)
    if (sections.length === 0) {
        return <NoEntries type={type} selectedList={selectedList} />
    }
    return sections.slice(0, drawnCount).map(({ list, heading }, index) => (
        <AnilistListSection
            // biome-ignore lint/suspicious/noArrayIndexKey: lists may have the same name
            key={index}
            heading={heading}
            isCounted={!list.isCustomList}
            list={list}
            type={type}
        />
    ))
})

function NoEntries({ type, selectedList }: Pick<SectionsProps, "type" | "selectedList">) {
    const isFiltered = useAtomValue(areAnilistListsFilteredAtom)
    if (isFiltered || selectedList !== ALL_LISTS) {
        return <EmptyNote>No {type} here. Try other filters or another list.</EmptyNote>
    }
    return (
        <LuffyError title={`No ${type} found`}>
            <p className="pb-4">No {type} has been added to your lists yet.</p>
            <AppLink href={`/discover?type=${type}`} className={BUTTON_STYLES.root()}>
                Browse {type}
            </AppLink>
        </LuffyError>
    )
}
