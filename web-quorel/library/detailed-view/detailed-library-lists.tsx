import { memo, useDeferredValue } from "react"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { NothingToSee } from "@/entry/cards/media-card-grid"
import { getAnimeListStatusLabel } from "@/entry/media/list-status-labels"
import { LibraryEntries, type LibraryEntriesOptions } from "../collection/library-entries"
import type { LibraryStatusList } from "../collection/library-status-lists"

type Layout = LibraryEntriesOptions["type"]

interface DetailedLibraryListsProps {
    lists: LibraryStatusList[]
    type: Layout
}

/** The lists that aren't empty, each with a heading. */
export function DetailedLibraryLists({ lists: allLists, type }: DetailedLibraryListsProps) {
    const filledLists = allLists.filter(({ entries }) => entries.length > 0)
    // Render only the first list initially, so that the page appears sooner.
    const lists = useDeferredValue(filledLists, filledLists.slice(0, 1))
    if (lists.length === 0) return <NothingToSee />
    return (
        <div className="space-y-section">
            {lists.map((list) => (
                <DetailedLibraryListSection key={list.type} list={list} type={type} />
            ))}
        </div>
    )
}

const DetailedLibraryListSection = memo(function DetailedLibraryListSection({
    list: { type: status, entries },
    type,
}: {
    list: LibraryStatusList
    type: Layout
}) {
    return (
        <section className="space-y-stack">
            <h2 className="flex min-h-8 items-center gap-3 font-semibold text-2xl">
                {getAnimeListStatusLabel(status)}
                <span className="font-medium text-muted tabular-nums">{entries.length}</span>
            </h2>
            <LibraryEntries entries={entries} type={type} />
        </section>
    )
})

interface DetailedLibraryAllEntriesProps {
    entries: LibraryCollectionEntry[]
    type: Layout
}

export const DetailedLibraryAllEntries = memo(function DetailedLibraryAllEntries({
    entries,
    type,
}: DetailedLibraryAllEntriesProps) {
    if (entries.length === 0) return <NothingToSee />
    return (
        // Without a heading, the carousel's controls need extra space above the covers.
        <div className="pt-4">
            <LibraryEntries entries={entries} type={type} />
        </div>
    )
})
