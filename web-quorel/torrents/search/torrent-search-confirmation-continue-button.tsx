import { useAtomValue, useSetAtom } from "jotai"
import { Download, Play } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import {
    CANT_STREAM_EPISODE,
    canStreamSelectedEpisodeAtom,
    selectedTorrentsAtom,
    type TorrentSearchDrawerType,
    torrentConfirmationModalOpenAtom,
} from "../torrent-search-state"

interface TorrentSearchConfirmationContinueButtonProps {
    type: TorrentSearchDrawerType
    onTorrentValidated: () => void
}

/** A button over the search results that continues with the selected torrents. Hidden if none is selected. */
export function TorrentSearchConfirmationContinueButton({
    type,
    onTorrentValidated,
}: TorrentSearchConfirmationContinueButtonProps) {
    const { length: count } = useAtomValue(selectedTorrentsAtom)
    const setIsConfirming = useSetAtom(torrentConfirmationModalOpenAtom)
    const canStream = useAtomValue(canStreamSelectedEpisodeAtom)
    if (count === 0) return null
    const isDownload = type === "download"
    const isPossible = isDownload || canStream
    return (
        <div className="Tov-TorrentSearchConfirmationContinueButton pointer-events-none absolute inset-x-0 bottom-5 z-10 flex justify-center fade-in slide-in-from-bottom-2 motion-safe:animate-in">
            <div
                className={cn(
                    "flex flex-col items-center gap-3",
                    !isPossible && "surface-float mx-4 rounded-2xl p-4 text-sm",
                )}
            >
                {!isPossible && <p>{CANT_STREAM_EPISODE}</p>}
                <Button
                    size="xl"
                    rounded
                    intent={isDownload ? "white" : "primary"}
                    leftIcon={isDownload ? <Download /> : <Play />}
                    disabled={!isPossible}
                    className="pointer-events-auto shadow-float tabular-nums"
                    onClick={isDownload ? () => setIsConfirming(true) : onTorrentValidated}
                >
                    {isDownload ? `Download (${count})` : "Stream"}
                </Button>
            </div>
        </div>
    )
}
