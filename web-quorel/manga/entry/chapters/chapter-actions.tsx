import { BookOpen, Check, Download } from "lucide-react"
import type { MangaChapter } from "@/core/records/manga"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import type { MangaChapterDownloadStatus } from "../../downloads/use-manga-chapter-download-status"

export interface ChapterActionsProps {
    status: MangaChapterDownloadStatus
    isSendingDownloadRequest: boolean
    onDownload: (chapter: MangaChapter) => void
    onOpen: (chapter: MangaChapter) => void
}

/** Buttons and download state of one chapter in the list. */
export function ChapterActions({
    chapter,
    status,
    isSendingDownloadRequest,
    onDownload,
    onOpen,
}: ChapterActionsProps & { chapter: MangaChapter }) {
    const isDownloaded = status.isChapterDownloaded(chapter)
    const isQueued = status.isChapterQueued(chapter)
    const canDownload = status.showActionButtons && !isDownloaded && !isQueued && !status.isChapterLocal(chapter)
    return (
        <div className="flex items-center justify-end gap-1">
            {canDownload && (
                <NamedIconButton
                    label="Download"
                    icon={<Download />}
                    size="sm"
                    intent="gray-basic"
                    disabled={isSendingDownloadRequest}
                    onClick={() => onDownload(chapter)}
                />
            )}
            {isQueued && <span className="px-1 text-muted text-xs">Queued</span>}
            {isDownloaded && <DownloadedMark />}
            <OpenChapterButton onClick={() => onOpen(chapter)} />
        </div>
    )
}

export function DownloadedMark() {
    return (
        <span className="flex size-8 items-center justify-center text-green-400">
            <Check role="img" aria-label="Downloaded" className="size-4.5" />
        </span>
    )
}

export function OpenChapterButton({ onClick }: { onClick: () => void }) {
    return <NamedIconButton label="Read" icon={<BookOpen />} size="sm" intent="gray-basic" onClick={onClick} />
}
