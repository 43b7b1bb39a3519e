import { Play, RotateCcw, Square, Trash2 } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Card } from "@/ui/layout/card"
import { QueuedChapterList } from "./queued-chapter-list"
import { useMangaDownloadQueue } from "./use-manga-download-queue"

type Queue = ReturnType<typeof useMangaDownloadQueue>

export function ChapterDownloadQueue() {
    const queue = useMangaDownloadQueue()
    return (
        <section data-chapter-download-queue-container className="flex flex-col gap-3">
            <div data-chapter-download-queue-header className="flex min-h-8 flex-wrap items-center gap-2">
                <h3 className="font-semibold text-lg">Queue</h3>
                <div data-chapter-download-queue-header-spacer className="flex-1" />
                {!queue.downloadQueueLoading && !queue.downloadQueueError && <QueueActions queue={queue} />}
            </div>
            <Card data-chapter-download-queue-card>
                <QueueContent queue={queue} />
            </Card>
        </section>
    )
}

function QueueActions({ queue }: { queue: Queue }) {
    const { downloadQueue, isStartingDownloadQueue, isClearingDownloadQueue, isResettingErroredChapters } = queue
    const hasAny = (wanted: string) => downloadQueue.some(({ status }) => status === wanted)
    const isBusy =
        isStartingDownloadQueue ||
        queue.isStoppingDownloadQueue ||
        isClearingDownloadQueue ||
        isResettingErroredChapters
    return (
        <div data-chapter-download-queue-header-actions className="flex flex-wrap items-center gap-2">
            {hasAny("errored") && (
                <Button
                    intent="warning-outline"
                    size="sm"
                    leftIcon={<RotateCcw />}
                    loading={isResettingErroredChapters}
                    disabled={isBusy}
                    onClick={queue.resetErroredChapters}
                >
                    Reset errored chapters
                </Button>
            )}
            {hasAny("downloading") ? (
                <Button
                    intent="alert-subtle"
                    size="sm"
                    leftIcon={<Square />}
                    loading={queue.isStoppingDownloadQueue}
                    onClick={queue.stopDownloadQueue}
                >
                    Stop
                </Button>
            ) : (
                <>
                    {downloadQueue.length > 0 && (
                        <Button
                            intent="alert-subtle"
                            size="sm"
                            leftIcon={<Trash2 />}
                            loading={isClearingDownloadQueue}
                            disabled={isBusy}
                            onClick={queue.clearDownloadQueue}
                        >
                            Clear all
                        </Button>
                    )}
                    {hasAny("not_started") && (
                        <Button
                            intent="success"
                            size="sm"
                            leftIcon={<Play />}
                            loading={isStartingDownloadQueue}
                            disabled={isBusy}
                            onClick={queue.startDownloadQueue}
                        >
                            Start
                        </Button>
                    )}
                </>
            )}
        </div>
    )
}

function QueueContent({ queue }: { queue: Queue }) {
    if (queue.downloadQueueLoading) return <LoadingSpinner />
    if (queue.downloadQueueError) {
        return (
            <LuffyError title="Oops!" className="my-6" reset={queue.refetchDownloadQueue}>
                Could not fetch the download queue
            </LuffyError>
        )
    }
    if (queue.downloadQueue.length > 0) return <QueuedChapterList chapters={queue.downloadQueue} />
    return (
        <p data-chapter-download-queue-empty-state className="p-4 text-center text-muted text-sm">
            Nothing in the queue
        </p>
    )
}
