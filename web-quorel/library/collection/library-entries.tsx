import { memo } from "react"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { LibraryEntryCarousel } from "./library-entry-carousel"

export interface LibraryEntriesOptions {
    /** IDs of streamed anime. In the "CURRENT" list, a badge distinguishes local anime from them. */
    streamingMediaIds?: number[]
    type: "grid" | "carousel"
}

export interface LibraryEntriesProps extends LibraryEntriesOptions {
    entries: LibraryCollectionEntry[]
    "data-list-type"?: string | null
    "data-library-collection-list-item-media-card-lazy-grid"?: boolean
}

/** Library anime as cards, in a grid or a carousel. */
export function LibraryEntries({ entries, streamingMediaIds, type, ...marks }: LibraryEntriesProps) {
    const streamed = new Set(streamingMediaIds)
    const cards = entries.map((entry) => (
        <LibraryCollectionEntryCard
            key={entry.mediaId}
            entry={entry}
            isLocalAmongStreamed={
                streamed.size > 0 && !streamed.has(entry.mediaId ?? 0) && entry.listData?.status === "CURRENT"
            }
        />
    ))
    if (type === "carousel") return <LibraryEntryCarousel>{cards}</LibraryEntryCarousel>
    return (
        <MediaCardLazyGrid itemCount={entries.length} {...marks}>
            {cards}
        </MediaCardLazyGrid>
    )
}

interface LibraryCollectionEntryCardProps {
    entry: LibraryCollectionEntry
    isLocalAmongStreamed: boolean
}

const LibraryCollectionEntryCard = memo(function LibraryCollectionEntryCard({
    entry: { media, listData, libraryData, covenaLibraryData },
    isLocalAmongStreamed,
}: LibraryCollectionEntryCardProps) {
    return (
        <MediaEntryCard
            type="anime"
            media={media}
            listData={listData}
            libraryData={libraryData}
            covenaLibraryData={covenaLibraryData}
            withAudienceScore={false}
            showLibraryBadge={isLocalAmongStreamed}
        />
    )
})
