import { ChevronUp, X } from "lucide-react"
import { useRef } from "react"
import type { TorrentstreamStatus } from "@/core/records/torrent-stream"
import { IconButton } from "@/ui/feedback/button"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { useEventListener } from "@/ui/foundation/use-event-listener"
import { languageOf } from "@/ui/media/media-text"
import type { PendingVideo, PlayingTorrent } from "../stream-records"
import { StreamCandidateList } from "./stream-candidate-list"
import { describePendingVideo, getStreamFigures } from "./stream-texts"

interface StreamStatusCardProps {
    stream: PendingVideo | PlayingTorrent
    onMinimize: () => void
    /** Undefined if the stream can't be stopped. */
    onStop?: () => void
}

export function StreamStatusCard({ stream, onMinimize, onStop }: StreamStatusCardProps) {
    const card = useRef<HTMLDivElement>(null)
    useEventListener("mousedown", ({ target }) => {
        if (target instanceof Node && !card.current?.contains(target)) onMinimize()
    })

    const { autoSelectStatus } = stream
    const isPlaying = stream.phase === "playing"
    const debrid = isPlaying ? undefined : stream.debrid
    const title = autoSelectStatus?.mediaTitle || debrid?.torrentName || "Active Streaming"
    return (
        <div
            ref={card}
            data-stream-status-pill="expanded"
            className="surface-float pointer-events-auto w-[95vw] space-y-4 rounded-xl p-4 motion-safe:animate-in motion-safe:fade-in motion-safe:zoom-in-95 sm:w-100"
        >
            <div className="flex items-start gap-1">
                <div className="min-w-0 flex-1 pr-2">
                    <p lang={languageOf(title)} className="wrap-anywhere line-clamp-2 font-semibold text-[0.9375rem]">
                        {title}
                    </p>
                    <p className="truncate text-muted text-sm tabular-nums">
                        {autoSelectStatus
                            ? `Episode ${autoSelectStatus.episode ?? ""}`
                            : debrid?.message || "Loading..."}
                    </p>
                </div>
                <IconButton
                    aria-label="Show less of the stream"
                    intent="gray-basic"
                    size="sm"
                    icon={<ChevronUp />}
                    onClick={onMinimize}
                />
                {onStop && (
                    <IconButton aria-label="Stop stream" intent="alert-basic" size="sm" icon={<X />} onClick={onStop} />
                )}
            </div>
            {!isPlaying && (
                <div role="status" className="flex items-center gap-1 text-muted-highlight text-sm">
                    <LoadingSpinnerIcon className="size-4 shrink-0" />
                    <p className="wrap-anywhere min-w-0">{describePendingVideo(stream)}</p>
                </div>
            )}
            {!!autoSelectStatus?.candidates?.length && (
                <StreamCandidateList candidates={autoSelectStatus.candidates} isDecided={isPlaying} />
            )}
            {isPlaying && <StreamProgress status={stream.figures ?? {}} />}
        </div>
    )
}

function StreamProgress({ status }: { status: TorrentstreamStatus }) {
    const { progress, seeders, downloadSpeed, uploadSpeed } = getStreamFigures(status)
    return (
        <div className="space-y-2 text-muted-highlight text-sm tabular-nums">
            <p className="flex justify-between gap-4">
                <span>Speed: {downloadSpeed}</span>
                <span>Seeders: {seeders}</span>
            </p>
            <ProgressBar value={progress} size="xs" aria-label="Downloaded" />
            <p className="flex justify-between gap-4">
                <span>{progress.toFixed(1)}% complete</span>
                <span>Upload: {uploadSpeed}</span>
            </p>
        </div>
    )
}
