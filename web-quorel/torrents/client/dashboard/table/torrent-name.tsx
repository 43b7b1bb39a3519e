import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { cn } from "@/ui/foundation/class-names"
import { formatProgress } from "../torrent-texts"
import { shortenPath } from "./shorten-path"

const BAR_COLORS: Record<string, string> = { seeding: "bg-blue-400", paused: "bg-gray-500", error: "bg-red-400" }

/** The torrent's name and progress, with its path or an error message. */
export function TorrentName({ name, status, progress, error, contentPath }: TorrentClientTorrent) {
    const detail = error || contentPath || undefined
    return (
        <>
            <p title={name ?? undefined} className="truncate font-medium">
                {name}
            </p>
            <ProgressBar
                size="xs"
                value={Math.min(100, Math.max(0, (progress ?? 0) * 100))}
                aria-label="Progress"
                className="my-1.5"
                indicatorClass={BAR_COLORS[status ?? ""]}
            />
            <p className="flex gap-1 text-muted text-xs">
                <span className="tabular-nums">{formatProgress(progress)}</span>
                <span>·</span>
                <span title={detail} className={cn("min-w-0 truncate", error && "text-red-300")}>
                    {error || shortenPath(contentPath)}
                </span>
            </p>
        </>
    )
}
