/*
 * Draws the entries of one list as media cards, in a lazy grid by default or in a carousel on
 * request. The cards are built first and then handed to whichever container the layout asks for.
 */
import { memo } from "react"
import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type { EntryType } from "@/core/records/list-entry"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { LibraryEntryCarousel } from "@/library/collection/library-entry-carousel"
import { normalizeListData } from "@/library/collection/normalize-list-data"
import type { AnilistListGroup } from "./anilist-list-groups"

export interface AnilistEntryListProps {
    list: AnilistListGroup | undefined
    type: EntryType
    layout?: "grid" | "carousel"
}

export function AnilistEntryList({ list, type, layout = "grid" }: AnilistEntryListProps) {
    // A missing list gives no cards, but the container is still rendered, in the grid with an item
    // count of 0.
    const cards = (list?.entries ?? []).map((entry) => (
        <AnilistEntryCard key={entry.media?.id} entry={entry} type={type} />
    ))
    if (layout === "carousel") return <LibraryEntryCarousel>{cards}</LibraryEntryCarousel>
    return (
        <MediaCardLazyGrid data-anilist-anime-entry-list itemCount={cards.length}>
            {cards}
        </MediaCardLazyGrid>
    )
}

/**
 * Memoized, so a re-render of the list skips cards whose entry object and type are unchanged.
 */
const AnilistEntryCard = memo(function AnilistEntryCard({ entry, type }: { entry: AnilistListEntry; type: EntryType }) {
    return <MediaEntryCard type={type} media={entry.media} listData={normalizeListData(entry)} showLibraryBadge />
})
