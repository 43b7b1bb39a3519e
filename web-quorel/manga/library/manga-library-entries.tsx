import { memo } from "react"
import type { MangaCollectionEntry, MangaMedia } from "@/core/records/manga"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { LibraryEntryCarousel } from "@/library/collection/library-entry-carousel"

export type MangaLibraryEntriesType = "grid" | "carousel"

interface MangaLibraryEntriesProps {
    entries: MangaCollectionEntry[]
    type: MangaLibraryEntriesType
    /** Called when the pointer enters a card. Must be a stable function, because the cards are memoized. */
    onPointAt?: (media: MangaMedia | null | undefined) => void
}

/** Manga from the user's lists, as cards. */
export function MangaLibraryEntries({ entries, type, onPointAt }: MangaLibraryEntriesProps) {
    const cards = entries.map((entry) => <MangaCard key={entry.mediaId} entry={entry} onPointAt={onPointAt} />)
    if (type === "carousel") return <LibraryEntryCarousel>{cards}</LibraryEntryCarousel>
    return <MediaCardLazyGrid itemCount={entries.length}>{cards}</MediaCardLazyGrid>
}

interface MangaCardProps extends Pick<MangaLibraryEntriesProps, "onPointAt"> {
    entry: MangaCollectionEntry
}

const MangaCard = memo(function MangaCard({ entry: { media, listData }, onPointAt }: MangaCardProps) {
    const card = <MediaEntryCard type="manga" media={media} listData={listData} withAudienceScore={false} />
    if (!onPointAt) return card
    return (
        <div className="h-full" onPointerEnter={() => onPointAt(media)}>
            {card}
        </div>
    )
})
