import { memo, useMemo } from "react"
import type { EntryType } from "@/core/records/list-entry"
import type { LocalSyncQueueState } from "@/core/records/offline-sync"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { normalizeListData } from "@/library/collection/normalize-list-data"
import { Badge } from "@/ui/feedback/badge"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import type { SavedMedia } from "./saved-media"

interface SavedMediaGridProps {
    type: EntryType
    media: SavedMedia[]
    /** Keyed by the IDs of the media whose offline data the server still has to sync. */
    tasks: LocalSyncQueueState["animeTasks"]
}

export function SavedMediaGrid({ type, media, tasks }: SavedMediaGridProps) {
    if (!media.length) return null
    return (
        <section className="space-y-stack">
            <h2 className="font-semibold text-2xl">Saved {type}</h2>
            <MediaCardLazyGrid itemCount={media.length}>
                {media.map(({ mediaId, entry }) => (
                    <SavedMediaCard key={mediaId} type={type} entry={entry} isSyncing={!!tasks && mediaId in tasks} />
                ))}
            </MediaCardLazyGrid>
        </section>
    )
}

interface SavedMediaCardProps {
    type: EntryType
    entry: SavedMedia["entry"]
    isSyncing: boolean
}

const SavedMediaCard = memo(function SavedMediaCard({ type, entry, isSyncing }: SavedMediaCardProps) {
    const listData = useMemo(() => entry.listData ?? normalizeListData(entry), [entry])
    return (
        <MediaEntryCard
            type={type}
            media={entry.media}
            listData={listData}
            overlay={isSyncing && <SyncingBadge />}
            containerClassName={isSyncing ? "motion-safe:animate-pulse" : undefined}
        />
    )
})

function SyncingBadge() {
    return (
        <div className="pointer-events-none absolute inset-x-0 top-0 flex aspect-6/8 items-center justify-center">
            <Badge intent="gray-solid" size="lg" leftIcon={<LoadingSpinnerIcon className="mr-0 size-4 text-white" />}>
                Syncing
            </Badge>
        </div>
    )
}
