import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { StreamKind } from "@/playback/streams/stream-kinds"
import { torrentForFileSelectionAtom } from "@/torrents/torrent-search-state"
import { useHasBeenDrawn } from "@/ui/foundation/use-has-been-drawn"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { StreamFileSelection } from "./stream-file-selection"

/** Picks the file of a torrent that is to be streamed. */
export function TorrentstreamFileSelectionDrawer({ entry }: { entry: AnimeEntry }) {
    return <StreamFileSelectionDrawer kind="torrent" entry={entry} />
}

/** The same with the files that the user's debrid service has of it. */
export function DebridStreamFileSelectionDrawer({ entry }: { entry: AnimeEntry }) {
    return <StreamFileSelectionDrawer kind="debrid" entry={entry} />
}

function StreamFileSelectionDrawer({ kind, entry }: { kind: StreamKind; entry: AnimeEntry }) {
    const [torrent, setTorrent] = useAtom(torrentForFileSelectionAtom)
    // It is still to be seen while the sheet goes down.
    const [shownTorrent, setShownTorrent] = useState(torrent)
    if (torrent && torrent !== shownTorrent) setShownTorrent(torrent)

    // The next search begins without this choice, but may bring one of its own.
    useEffect(() => () => setTorrent((latest) => (latest === torrent ? undefined : latest)), [torrent, setTorrent])

    // Opened together with the search that it belongs to, it would lie beneath.
    const isSearchDrawn = useHasBeenDrawn("search")

    return (
        <BottomSheet open={!!torrent && isSearchDrawn} onOpenChange={(isOpen) => !isOpen && setTorrent(undefined)}>
            <BottomSheetContent title="Select a file to stream">
                {shownTorrent && (
                    <StreamFileSelection kind={kind} entry={entry} torrent={shownTorrent} isOpen={!!torrent} />
                )}
            </BottomSheetContent>
        </BottomSheet>
    )
}
