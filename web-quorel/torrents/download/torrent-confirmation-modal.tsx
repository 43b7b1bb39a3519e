/*
 * Shows the last step before a download: the target folder, the method and the torrents involved.
 * The selection and the open state live in shared atoms, while the folder and the debrid choice
 * are local to this dialog. The torrents and the folder go to `useTorrentDownloads`, whose actions
 * and busy flags are handed to the buttons. Choosing single files instead stores the torrent and
 * the folder in another atom.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useHasDebridService, useServerStatus } from "@/core/state/server-status"
import { getTorrentId } from "@/core/state/torrent-id"
import { Switch } from "@/ui/fields/switch"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import {
    selectedTorrentsAtom,
    torrentConfirmationModalOpenAtom,
    torrentFileSelectionDownloadAtom,
} from "../torrent-search-state"
import { SelectedTorrent } from "./selected-torrent"
import { getDefaultTorrentDestination } from "./torrent-destination"
import { TorrentDestinationField } from "./torrent-destination-field"
import { TorrentDownloadButtons } from "./torrent-download-buttons"
import { useTorrentDownloads } from "./use-torrent-downloads"

interface TorrentConfirmationModalProps {
    /**
     * Called with a torrent of the list when its remove button is pressed. This dialog doesn't
     * change the selection itself.
     */
    onToggleTorrent: (torrent: AnimeTorrent) => void
    media: AnimeMedia
    entry: AnimeEntry
}

/** Lets the user select a folder and a download method for the selected torrents. */
export function TorrentConfirmationModal({ onToggleTorrent, media, entry }: TorrentConfirmationModalProps) {
    const [isOpen, setIsOpen] = useAtom(torrentConfirmationModalOpenAtom)
    const selectedTorrents = useAtomValue(selectedTorrentsAtom)
    // A copy of the selection that is updated during render. React permits this for a component's
    // own state and renders again at once. The comparison by identity ends the cycle, because
    // after the update both names refer to the same array.
    const [torrents, setTorrents] = useState(selectedTorrents)
    // When the last torrent is deselected, keep showing it while this dialog closes.
    if (selectedTorrents.length > 0 && selectedTorrents !== torrents) setTorrents(selectedTorrents)

    const chooseFiles = useSetAtom(torrentFileSelectionDownloadAtom)
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath ?? ""
    // The function runs only for the first render, so a later change of the entry or the library
    // path doesn't overwrite a folder that the user has picked.
    const [destination, setDestination] = useState(() => getDefaultTorrentDestination(entry, libraryPath))
    const { hasDebridService } = useHasDebridService()
    // Starts switched on if a debrid service is available. The value is combined with
    // `hasDebridService` again below, so it has no effect if the service is turned off later, when
    // the switch is hidden too.
    const [wantsDebrid, setWantsDebrid] = useState(hasDebridService)
    // Gets the retained `torrents`, the same list that is displayed, and not the atom's value,
    // which may already be empty while the dialog closes.
    const downloads = useTorrentDownloads({ torrents, destination, media })

    // Close this dialog when the search closes. Otherwise, the dialog could open when a torrent is selected in the next
    // search.
    useEffect(() => () => setIsOpen(false), [setIsOpen])

    // Both conditions are needed: the dialog must have been requested, and something must be
    // selected. Removing the last torrent therefore closes it without a call to `setIsOpen`.
    return (
        <BottomSheet open={isOpen && selectedTorrents.length > 0} onOpenChange={setIsOpen}>
            <BottomSheetContent title="Choose the destination" className="mx-auto max-w-5xl">
                <div className="flex min-h-0 flex-col gap-5 p-6">
                    <TorrentDestinationField media={media} destination={destination} setDestination={setDestination} />
                    {hasDebridService && (
                        <Switch
                            label="Download with Debrid service"
                            value={wantsDebrid}
                            onValueChange={setWantsDebrid}
                        />
                    )}
                    <ul className="min-h-12.5 divide-y overflow-y-auto rounded-xl border bg-paper">
                        {torrents.map((torrent) => (
                            <SelectedTorrent
                                key={getTorrentId(torrent)}
                                torrent={torrent}
                                isMovie={media.format === "MOVIE"}
                                onRemove={() => onToggleTorrent(torrent)}
                            />
                        ))}
                    </ul>
                    <TorrentDownloadButtons
                        torrents={torrents}
                        entry={entry}
                        usesDebrid={hasDebridService && wantsDebrid}
                        downloads={downloads}
                        onChooseFiles={(torrent) => chooseFiles({ torrent, destination })}
                    />
                </div>
            </BottomSheetContent>
        </BottomSheet>
    )
}
