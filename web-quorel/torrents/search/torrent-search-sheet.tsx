import { useAtom } from "jotai"
import { useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { cn } from "@/ui/foundation/class-names"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import {
    DebridStreamFileSelectionDrawer,
    TorrentstreamFileSelectionDrawer,
} from "../choosing/stream-file-selection-drawer"
import { torrentSearchDrawerTypeAtom } from "../torrent-search-state"
import { TorrentSearchMissingEpisodes } from "./missing-episodes"
import { TorrentSearchConfirmationContinueButton } from "./torrent-search-confirmation-continue-button"
import { TorrentSearchContainer } from "./torrent-search-container"
import { useTorrentValidatedHandler } from "./use-torrent-validated-handler"

export function TorrentSearchSheet({ entry }: { entry: AnimeEntry }) {
    const [openType, setOpenType] = useAtom(torrentSearchDrawerTypeAtom)
    const [type = "download", setType] = useState(openType)
    // Keep the last type, so that the content doesn't change while the sheet closes.
    if (openType && openType !== type) setType(openType)
    const isDownload = type === "download"
    const { onTorrentValidated } = useTorrentValidatedHandler({ type, entry })
    return (
        <BottomSheet open={!!openType} onOpenChange={(isOpen) => !isOpen && setOpenType(undefined)}>
            <BottomSheetContent
                fallbackName="Torrent search"
                className={cn("group/search", isDownload ? "h-[96dvh]" : "h-[90dvh]")}
            >
                <div data-torrent-search-drawer-content className="min-h-0 grow overflow-y-auto">
                    <div className="flex min-h-full flex-col gap-4 px-gutter pt-6 group-has-[.Tov-TorrentSearchConfirmationContinueButton]/search:pb-22 xl:h-full xl:px-8">
                        {isDownload && (
                            <TorrentSearchMissingEpisodes episodes={entry.downloadInfo?.episodesToDownload} />
                        )}
                        <TorrentSearchContainer type={type} entry={entry} />
                    </div>
                </div>
                <TorrentSearchConfirmationContinueButton type={type} onTorrentValidated={onTorrentValidated} />
                {type === "torrentstream-select-file" && <TorrentstreamFileSelectionDrawer entry={entry} />}
                {type === "debridstream-select-file" && <DebridStreamFileSelectionDrawer entry={entry} />}
            </BottomSheetContent>
        </BottomSheet>
    )
}
