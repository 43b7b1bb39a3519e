import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { VirtualList } from "@/ui/layout/virtual-list"
import { languageOf } from "@/ui/media/media-text"

interface RemovedTorrentsProps {
    torrents: Pick<TorrentClientTorrent, "name">[]
}

/** Named in the question before their removal: lists move while one aims, and a selection may be out of sight. */
export function RemovedTorrents({ torrents }: RemovedTorrentsProps) {
    return (
        <VirtualList
            items={torrents}
            usualRowHeight={37}
            className="max-h-48 rounded-lg border text-muted-highlight text-sm [scrollbar-width:thin]"
        >
            {({ name }) => (
                <p lang={languageOf(name)} className="wrap-anywhere px-3 py-2">
                    {name}
                </p>
            )}
        </VirtualList>
    )
}
