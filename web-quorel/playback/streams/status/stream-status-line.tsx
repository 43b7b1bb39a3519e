import { ChevronDown, X } from "lucide-react"
import { IconButton } from "@/ui/feedback/button"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import type { PendingVideo, PlayingTorrent } from "../stream-records"
import { StreamFigures } from "./stream-figures"
import { describePendingVideo } from "./stream-texts"

interface StreamStatusLineProps {
    stream: PendingVideo | PlayingTorrent
    onExpand: () => void
    /** Undefined if the stream can't be stopped. */
    onStop?: () => void
}

export function StreamStatusLine({ stream, onExpand, onStop }: StreamStatusLineProps) {
    const message = stream.phase === "playing" ? null : describePendingVideo(stream)
    return (
        <div
            data-stream-status-pill="minimized"
            className={cn(
                "surface-float pointer-events-auto relative flex h-11 max-w-full items-center gap-1 rounded-full pr-2 pl-4 transition-colors motion-safe:animate-in motion-safe:fade-in motion-safe:slide-in-from-top-2 hover:border-border-strong",
                message ? "w-80" : "w-fit sm:max-w-105",
            )}
        >
            {stream.phase === "playing" ? (
                <StreamFigures
                    status={stream.figures ?? {}}
                    decimals={1}
                    className="min-w-0 flex-1 overflow-hidden pr-2 max-sm:gap-2 max-sm:text-xs"
                />
            ) : (
                <>
                    <LoadingSpinnerIcon className="size-4 shrink-0" />
                    <p
                        key={message}
                        role="status"
                        className="min-w-0 flex-1 truncate text-sm motion-safe:animate-in motion-safe:fade-in"
                    >
                        {message}
                    </p>
                </>
            )}
            <IconButton
                aria-label="Show more of the stream"
                intent="gray-basic"
                size="sm"
                rounded
                icon={<ChevronDown />}
                // Extend the clickable area to the whole pill.
                className="after:absolute after:inset-0 after:rounded-full"
                onClick={onExpand}
            />
            {onStop && (
                <IconButton
                    aria-label="Stop stream"
                    intent="alert-basic"
                    size="sm"
                    rounded
                    icon={<X />}
                    className="relative z-1"
                    onClick={onStop}
                />
            )}
        </div>
    )
}
