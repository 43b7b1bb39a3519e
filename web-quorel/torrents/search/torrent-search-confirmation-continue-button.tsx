import { useAtomValue, useSetAtom } from "jotai"
import { Download, Play } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import {
    selectedTorrentsAtom,
    type TorrentSearchDrawerType,
    torrentConfirmationModalOpenAtom,
} from "../torrent-search-state"

interface TorrentSearchConfirmationContinueButtonProps {
    type: TorrentSearchDrawerType
    onTorrentValidated: () => void
}

/** Floats over the results while one of them is selected. */
export function TorrentSearchConfirmationContinueButton({
    type,
    onTorrentValidated,
}: TorrentSearchConfirmationContinueButtonProps) {
    const { length: count } = useAtomValue(selectedTorrentsAtom)
    const setIsConfirming = useSetAtom(torrentConfirmationModalOpenAtom)
    if (count === 0) return null
    const isDownload = type === "download"
    return (
        <div className="Tov-TorrentSearchConfirmationContinueButton pointer-events-none absolute inset-x-0 bottom-5 z-10 flex justify-center fade-in slide-in-from-bottom-2 motion-safe:animate-in">
            <Button
                size="xl"
                rounded
                intent={isDownload ? "white" : "primary"}
                leftIcon={isDownload ? <Download /> : <Play />}
                className="pointer-events-auto shadow-float tabular-nums"
                onClick={isDownload ? () => setIsConfirming(true) : onTorrentValidated}
            >
                {isDownload ? `Download (${count})` : "Stream"}
            </Button>
        </div>
    )
}
