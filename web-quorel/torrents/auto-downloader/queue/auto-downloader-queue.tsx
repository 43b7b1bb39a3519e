import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import { Card } from "@/ui/layout/card"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { AutoDownloaderQueueRow } from "./auto-downloader-queue-row"

export function AutoDownloaderQueue({ items }: { items: AutoDownloaderItem[] }) {
    return (
        <Card ref={keepFocusInList} className="divide-y overflow-hidden">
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
