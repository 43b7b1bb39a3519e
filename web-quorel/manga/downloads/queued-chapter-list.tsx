import { useVirtualizer } from "@tanstack/react-virtual"
import { useAtomValue } from "jotai"
import { CircleAlert } from "lucide-react"
import { useRef } from "react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { MangaDownloadQueueItem } from "@/core/records/manga-download"
import { mangaCollectionEntryAtom } from "@/core/state/manga-collection"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { AppLink } from "@/ui/navigation/app-link"

/** Estimated height in pixels, used until a row has been measured. */
const USUAL_ROW_HEIGHT = 46
const FIRST_VIEW = { width: 0, height: 224 }

/** A virtual list, because the queue may contain hundreds of chapters. */
export function QueuedChapterList({ chapters }: { chapters: MangaDownloadQueueItem[] }) {
    const viewport = useRef<HTMLDivElement>(null)
    const rows = useVirtualizer({
        count: chapters.length,
        getScrollElement: () => viewport.current,
        getItemKey: (index) => getKey(chapters[index]),
        estimateSize: () => USUAL_ROW_HEIGHT,
        initialRect: FIRST_VIEW,
        overscan: 4,
    })
    const drawn = rows.getVirtualItems()
    return (
        <ScrollArea data-chapter-download-queue-scroll-area viewportRef={viewport} className="h-56 p-2">
            <ul
                data-chapter-download-queue-scroll-area-content
                style={{
                    paddingTop: drawn[0]?.start,
                    paddingBottom: rows.getTotalSize() - (drawn.at(-1)?.end ?? 0),
                }}
            >
                {drawn.map(({ key, index }) => (
                    <li key={key} ref={rows.measureElement} data-index={index} className="py-1">
                        <QueuedChapter chapter={chapters[index] ?? {}} />
                    </li>
                ))}
            </ul>
        </ScrollArea>
    )
}

function getKey({ mediaId, provider, chapterId }: MangaDownloadQueueItem = {}): string {
    return `${mediaId} ${provider} ${chapterId}`
}

function QueuedChapter({ chapter }: { chapter: MangaDownloadQueueItem }) {
    const { mediaId, chapterNumber, chapterId, status } = chapter
    const title = useAtomValue(mangaCollectionEntryAtom(mediaId ?? 0))?.media?.title?.userPreferred
    return (
        <div
            className={cn(
                "overflow-hidden rounded-lg border border-transparent bg-subtle",
                status === "errored" && "border-orange-400/50",
            )}
        >
            <p className="flex flex-wrap items-center gap-x-2 px-3 py-2 text-sm">
                {title && (
                    <AppLink
                        href={getEntryAddress("manga", mediaId)}
                        lang={languageOf(title)}
                        className="max-w-45 truncate rounded-xs underline underline-offset-2 focus-ring"
                    >
                        {title}
                    </AppLink>
                )}
                <span className="tabular-nums">Chapter {chapterNumber}</span>
                <i className="max-w-full truncate text-muted">(id: {chapterId})</i>
                {status === "errored" && (
                    <span className="ml-auto flex items-center gap-1 text-orange-300">
                        <CircleAlert aria-hidden="true" className="size-4" />
                        Errored
                    </span>
                )}
            </p>
            {status === "downloading" && (
                <ProgressBar size="xs" isIndeterminate aria-label="Downloading" className="rounded-none" />
            )}
        </div>
    )
}
