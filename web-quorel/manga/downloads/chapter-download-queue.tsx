import { Play, RotateCcw, Square, Trash2 } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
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
                {queue.request.data !== undefined && <QueueActions queue={queue} />}
            </div>
            <Card data-chapter-download-queue-card>
                <RequestContent
                    request={queue.request}
                    placeholder={<LoadingSpinner />}
                    explanation="Could not fetch the download queue"
                    className="my-6"
                >
                    {(chapters) =>
                        chapters?.length ? (
                            <QueuedChapterList chapters={chapters} />
                        ) : (
                            <p data-chapter-download-queue-empty-state className="p-4 text-center text-muted text-sm">
                                Nothing in the queue
                            </p>
                        )
                    }
                </RequestContent>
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
