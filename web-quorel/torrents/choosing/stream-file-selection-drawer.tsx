import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { StreamKind } from "@/playback/streams/stream-kinds"
import { torrentForFileSelectionAtom } from "@/torrents/torrent-search-state"
import { useHasPainted } from "@/ui/foundation/use-has-painted"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { StreamFileSelection } from "./stream-file-selection"

/** Lets the user select a file of a torrent to stream. */
export function TorrentstreamFileSelectionDrawer({ entry }: { entry: AnimeEntry }) {
    return <StreamFileSelectionDrawer kind="torrent" entry={entry} />
}

/** Like `TorrentstreamFileSelectionDrawer`, but streams through the user's debrid service. */
export function DebridStreamFileSelectionDrawer({ entry }: { entry: AnimeEntry }) {
    return <StreamFileSelectionDrawer kind="debrid" entry={entry} />
}

function StreamFileSelectionDrawer({ kind, entry }: { kind: StreamKind; entry: AnimeEntry }) {
    const [torrent, setTorrent] = useAtom(torrentForFileSelectionAtom)
    // Keep showing the torrent while the drawer closes.
    const [shownTorrent, setShownTorrent] = useState(torrent)
    if (torrent && torrent !== shownTorrent) setShownTorrent(torrent)

    // Clear the torrent when the search closes, so that the next search doesn't open this drawer for it. Don't clear a
    // torrent that was set for the next search.
    useEffect(() => () => setTorrent((latest) => (latest === torrent ? undefined : latest)), [torrent, setTorrent])

    // Wait for the search drawer to render; otherwise it would cover this one.
    const isSearchDrawn = useHasPainted("search")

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
