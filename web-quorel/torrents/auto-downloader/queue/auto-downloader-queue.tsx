import { invalidate } from "@/core/api/success-steps"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Card } from "@/ui/layout/card"
import { AutoDownloaderQueueRow } from "./auto-downloader-queue-row"

interface AutoDownloaderQueueProps {
    /** Absent until they have been loaded. */
    items?: AutoDownloaderItem[]
    isLoading: boolean
}

const refetchItems = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems")

export function AutoDownloaderQueue({ items, isLoading }: AutoDownloaderQueueProps) {
    if (isLoading) return <LoadingSpinner />
    if (!items) {
        return (
            <LuffyError title="The queue could not be loaded" reset={() => void refetchItems(undefined, undefined)} />
        )
    }
    return (
        <Card className="divide-y overflow-hidden">
            <ul className="list-disc p-4 pl-9 text-muted text-sm md:px-5 md:pl-10">
                <li>The queue shows items waiting to be downloaded or scanned.</li>
            </ul>
            {items.length ? (
                <ul className="divide-y">
                    {items.toSorted(byLatestChange).map((item) => (
                        <AutoDownloaderQueueRow key={item.id} item={item} />
                    ))}
                </ul>
            ) : (
                <p className="px-4 py-10 text-center text-muted text-sm">Queue is empty</p>
            )}
        </Card>
    )
}

const byLatestChange = (one: AutoDownloaderItem, other: AutoDownloaderItem) =>
    (other.updatedAt ?? "").localeCompare(one.updatedAt ?? "")
