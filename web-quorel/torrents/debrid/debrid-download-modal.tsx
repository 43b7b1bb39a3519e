import { useAtom } from "jotai"
import { useState } from "react"
import { useDebridDownloadTorrent } from "@/core/api/debrid"
import type { DebridTorrentItem } from "@/core/records/debrid"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { languageOf } from "@/ui/media/media-text"
import { Modal } from "@/ui/overlays/modal"
import { useDestinationLibraryPath } from "../download/use-destination-library-path"
import { debridDownloadTargetAtom } from "./debrid-download-target"

const MIN_PATH_LENGTH = 2

/** Lets the user select the folder for a debrid download. */
export function DebridDownloadModal() {
    const [target, setTarget] = useAtom(debridDownloadTargetAtom)
    const [shown, setShown] = useState(target)
    // Keep showing the item while the dialog closes.
    if (target && target !== shown) setShown(target)
    return (
        <Modal title="Download" open={!!target} onOpenChange={() => setTarget(null)}>
            {shown && <DownloadForm key={shown.id} item={shown} onDone={() => setTarget(null)} />}
        </Modal>
    )
}

function DownloadForm({ item, onDone }: { item: DebridTorrentItem; onDone: () => void }) {
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath ?? ""
    const [destination, setDestination] = useResettingState(libraryPath, libraryPath)
    const { mutate, isPending } = useDebridDownloadTorrent()
    return (
        <div className="space-y-5">
            <p
                lang={languageOf(item.name)}
                className="wrap-anywhere line-clamp-2 text-center text-muted-highlight text-sm"
            >
                {item.name}
            </p>
            <DirectorySelector
                name="destination"
                label="Destination"
                help="Where to save the torrent"
                value={destination}
                onSelect={setDestination}
                libraryPathSelectionProps={useDestinationLibraryPath({ destination, setDestination })}
            />
            <div className="flex justify-end">
                <Button
                    intent="white"
                    disabled={destination.length < MIN_PATH_LENGTH}
                    loading={isPending}
                    // `mutate` ignores this callback once the form has unmounted, so a late response doesn't close
                    // another item's dialog.
                    onClick={() => mutate({ torrentItem: item, destination }, { onSuccess: onDone })}
                >
                    Download
                </Button>
            </div>
        </div>
    )
}
