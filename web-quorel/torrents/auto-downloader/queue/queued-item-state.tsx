import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"

/** What a queued item is waiting for, and when it was added. */
export function QueuedItemState({ item }: { item: AutoDownloaderItem }) {
    const { downloaded, createdAt } = item
    return (
        <div className="text-muted text-sm">
            <StateLine item={item} />
            <div className="flex flex-wrap gap-x-4">
                {createdAt && <p>Added {formatRelativeTime(createdAt)}</p>}
                {downloaded && <p>Not yet scanned</p>}
            </div>
        </div>
    )
}

function StateLine({ item: { downloaded, isDelayed, delayUntil } }: { item: AutoDownloaderItem }) {
    if (downloaded) return <p className="text-green-300">File downloaded</p>
    if (!isDelayed) return <p className="text-blue-300 italic">Manual action required</p>
    return (
        <p className="text-indigo-300 italic">
            Delayed{delayUntil && ` for ${formatRelativeTime(delayUntil, { addSuffix: false })}.`}
        </p>
    )
}
