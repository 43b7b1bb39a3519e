import { ArrowDown, ArrowUp, Clock, Pause, Play, Square, Trash2 } from "lucide-react"
import { memo } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { TransferFigure } from "@/torrents/transfer-figure"
import { TransferRow, type TransferTone } from "@/torrents/transfer-row"
import { TransferStatus } from "@/torrents/transfer-status"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export type TorrentCommand = "pause" | "resume" | "remove" | "open"

const TONES: { [status: string]: TransferTone } = { downloading: "moving", paused: "paused", error: "broken" }

interface ActiveTorrentItemProps {
    torrent: TorrentClientTorrent
    /** Without a folder it is for the torrent's content. */
    command: (action: TorrentCommand, torrent: TorrentClientTorrent, folder?: string) => void
    onRemove: (torrent: TorrentClientTorrent) => void
    isPending: boolean
}

export const ActiveTorrentItem = memo(function ActiveTorrentItem({
    torrent,
    command,
    onRemove,
    isPending,
}: ActiveTorrentItemProps) {
    const { name, status = "", progress, contentPath } = torrent
    const isSeeding = status === "seeding"
    return (
        <TransferRow
            tone={TONES[status ?? ""] ?? "quiet"}
            name={
                <button
                    type="button"
                    lang={languageOf(name)}
                    title={name ?? undefined}
                    className="max-w-full cursor-pointer truncate rounded-sm align-bottom underline-offset-4 focus-ring hover:underline"
                    onClick={() => command("open", torrent, folderOf(contentPath ?? ""))}
                >
                    {name}
                </button>
            }
            details={<TorrentDetails torrent={torrent} />}
            progress={isSeeding ? undefined : Math.trunc(100 * (progress ?? 0))}
        >
            {!isSeeding && status !== "paused" && (
                <NamedIconButton
                    label="Pause"
                    icon={<Pause />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={isPending}
                    onClick={() => command("pause", torrent)}
                />
            )}
            {!isSeeding && status !== "downloading" && (
                <NamedIconButton
                    label="Resume"
                    icon={<Play />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={isPending}
                    onClick={() => command("resume", torrent)}
                />
            )}
            {isSeeding && (
                <NamedIconButton
                    label="End"
                    icon={<Square />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={isPending}
                    onClick={() => command("pause", torrent)}
                />
            )}
            <NamedIconButton
                label="Remove"
                icon={<Trash2 />}
                intent="alert-basic"
                size="sm"
                disabled={isPending}
                onClick={() => onRemove(torrent)}
            />
        </TransferRow>
    )
})

/** A name with a dot counts as that of a file. */
const folderOf = (contentPath: string) =>
    pathUtils.extname(contentPath) ? pathUtils.dirname(contentPath) : contentPath

function TorrentDetails({ torrent }: { torrent: TorrentClientTorrent }) {
    const { status, error, progress, downSpeed, upSpeed, eta, seeds } = torrent
    return (
        <>
            {error ? (
                <span className="text-red-300" title={error}>
                    {error}
                </span>
            ) : (
                <>
                    <span className={cn(status === "downloading" && "text-green-300")}>
                        {(100 * (progress ?? 0)).toFixed(1)}%
                    </span>
                    <TransferFigure icon={ArrowDown} label="Download speed">
                        {downSpeed}
                    </TransferFigure>
                    <TransferFigure icon={ArrowUp} label="Upload speed">
                        {upSpeed}
                    </TransferFigure>
                    {status !== "seeding" && eta && (
                        <TransferFigure icon={Clock} label="Time left">
                            {eta}
                        </TransferFigure>
                    )}{" "}
                    <span className="whitespace-nowrap">
                        - {seeds ?? 0} {seeds === 1 ? "seed" : "seeds"}
                    </span>
                </>
            )}
            <TransferStatus status={status ?? ""} />
        </>
    )
}
