import { useGetMangaDownloadsList } from "@/core/api/manga-download"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { MangaDownloadListItem } from "@/core/records/manga-download"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { Badge } from "@/ui/feedback/badge"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { AppLink } from "@/ui/navigation/app-link"
import { countDownloadedChapters, sortDownloadedMedia } from "./downloaded-media"

export function DownloadedChapterList() {
    return (
        <section data-chapter-download-list-container className="flex flex-col gap-3">
            <div data-chapter-download-list-header className="flex items-center">
                <h3 className="font-semibold text-lg">Downloaded</h3>
                <div data-chapter-download-list-header-spacer className="flex-1" />
            </div>
            <RequestContent
                request={useGetMangaDownloadsList()}
                placeholder={<LoadingSpinner />}
                explanation="Could not fetch the download queue"
            >
                {(downloads) =>
                    downloads?.length ? (
                        <DownloadedMedia downloads={downloads} />
                    ) : (
                        <p
                            data-chapter-download-list-empty-state
                            className="py-4 text-center text-muted text-sm italic"
                        >
                            No chapters downloaded
                        </p>
                    )
                }
            </RequestContent>
        </section>
    )
}

function DownloadedMedia({ downloads }: { downloads: MangaDownloadListItem[] }) {
    const items = sortDownloadedMedia(downloads)
    const unlisted = items.filter(({ media }) => !media)
    const listed = items.filter(({ media }) => media)
    return (
        <div data-chapter-download-list-content className="flex flex-col gap-4">
            {unlisted.length > 0 && (
                <div className="flex flex-col gap-2">
                    {unlisted.map((item) => (
                        <UnlistedMediaDownloadRow key={item.mediaId} item={item} />
                    ))}
                </div>
            )}
            {listed.length > 0 && (
                <div data-chapter-download-list-media-grid className="grid grid-cols-2 gap-4 md:grid-cols-4">
                    {listed.map((item) => (
                        <DownloadedMediaCard key={item.mediaId} item={item} />
                    ))}
                </div>
            )}
        </div>
    )
}

function UnlistedMediaDownloadRow({ item }: { item: MangaDownloadListItem }) {
    return (
        <p className="rounded-lg border bg-paper px-3 py-2 text-sm tabular-nums">
            <AppLink
                href={getEntryAddress("manga", item.mediaId)}
                className="rounded-xs font-semibold underline underline-offset-2 focus-ring"
            >
                Media {item.mediaId}
            </AppLink>{" "}
            {countDownloadedChapters(item)} chapters - <i className="text-muted">Not in your AniList collection</i>
        </p>
    )
}

function DownloadedMediaCard({ item }: { item: MangaDownloadListItem }) {
    const count = countDownloadedChapters(item)
    return (
        <MediaEntryCard
            media={item.media}
            type="manga"
            hideUnseenCountBadge
            hideAnilistEntryEditButton
            // The badge with the number of chapters would cover the releasing badge.
            hideReleasingBadge
            overlay={
                <Badge intent="gray-solid" className="absolute top-2 right-2">
                    {count} chapter{count !== 1 && "s"}
                </Badge>
            }
        />
    )
}
