/*
 * Lets the user pick single files of a torrent in a bottom sheet, which is open as long as
 * `torrentFileSelectionDownloadAtom` holds a choice. A destination edited here goes into that atom
 * and comes back through `shownChoice` to both the field and the file selection. Dismissing the
 * sheet clears the atom.
 */
import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { torrentFileSelectionDownloadAtom } from "../torrent-search-state"
import { DownloadFileSelection } from "./download-file-selection"
import { getDefaultTorrentDestination } from "./torrent-destination"
import { TorrentDestinationField } from "./torrent-destination-field"

export function TorrentFileSelectionDownloadDrawer({ entry }: { entry: AnimeEntry }) {
    const [choice, setChoice] = useAtom(torrentFileSelectionDownloadAtom)
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath ?? ""
    // Keep showing the torrent while the drawer closes.
    const [shownChoice, setShownChoice] = useState(choice)
    // Setting state during rendering makes React render again at once, and the comparison ends
    // that loop. An undefined choice is skipped, which leaves the last torrent in place.
    if (choice && choice !== shownChoice) setShownChoice(choice)

    // Clear the torrent when the search closes; otherwise the next search could open this drawer.
    useEffect(() => () => setChoice(undefined), [setChoice])

    const destination = shownChoice?.destination ?? getDefaultTorrentDestination(entry, libraryPath)
    // The destination setter updates only a choice that is still held, so an edit arriving after
    // the sheet was dismissed can't open it again.
    return (
        <BottomSheet open={!!choice} onOpenChange={(isOpen) => !isOpen && setChoice(undefined)}>
            <BottomSheetContent title="Select files to download" className="mx-auto max-w-5xl">
                {shownChoice && (
                    <div className="flex min-h-0 flex-col gap-5 p-6">
                        <TorrentDestinationField
                            media={entry.media}
                            destination={destination}
                            setDestination={(next) => setChoice((held) => held && { ...held, destination: next })}
                        />
                        <DownloadFileSelection
                            media={entry.media ?? {}}
                            torrent={shownChoice.torrent}
                            destination={destination}
                        />
                    </div>
                )}
            </BottomSheetContent>
        </BottomSheet>
    )
}
