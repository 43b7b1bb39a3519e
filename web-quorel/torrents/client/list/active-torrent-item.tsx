import { ArrowDown, ArrowUp, Clock } from "lucide-react"
import { memo } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { TransferFigure } from "../../transfers/transfer-figure"
import { TransferRow, type TransferTone } from "../../transfers/transfer-row"
import { TransferStatus } from "../../transfers/transfer-status"
import { ActiveTorrentButtons, type TorrentCommands } from "./active-torrent-buttons"

const TONES: { [status: string]: TransferTone } = { downloading: "moving", paused: "paused", error: "broken" }

interface ActiveTorrentItemProps extends TorrentCommands {
    torrent: TorrentClientTorrent
}

export const ActiveTorrentItem = memo(function ActiveTorrentItem({ torrent, ...commands }: ActiveTorrentItemProps) {
    const { hash, name, status, progress, contentPath } = torrent
    const isSeeding = status === "seeding"
    return (
        <TransferRow
            tone={TONES[status ?? ""] ?? "quiet"}
            name={
                <button
                    type="button"
                    lang={languageOf(name)}
                    title={name ?? undefined}
                    className="max-w-full cursor-pointer truncate rounded-sm text-left align-bottom no-hover:whitespace-normal no-hover:wrap-anywhere underline-offset-4 inset-focus-ring hover:underline"
                    onClick={() => commands.command("open", torrent, folderOf(contentPath ?? ""))}
                >
                    {name}
                </button>
            }
            details={<TorrentDetails torrent={torrent} />}
            progress={isSeeding ? undefined : Math.trunc(100 * (progress ?? 0))}
        >
            <ActiveTorrentButtons hash={hash} contentPath={contentPath} status={status} {...commands} />
        </TransferRow>
    )
})

/** Returns the folder to open. If the path has an extension, it is treated as a file. */
const folderOf = (contentPath: string) =>
    pathUtils.extname(contentPath) ? pathUtils.dirname(contentPath) : contentPath

function TorrentDetails({ torrent }: { torrent: TorrentClientTorrent }) {
    const { status, error, progress, downSpeed, upSpeed, eta, seeds } = torrent
    return (
        <>
            {error ? (
                <span className="wrap-anywhere text-red-300" title={error}>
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
