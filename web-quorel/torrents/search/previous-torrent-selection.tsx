import { useAtomValue } from "jotai"
import { useGetTorrentstreamBatchHistory } from "@/core/api/torrentstream"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { TorrentSearchResult } from "@/core/records/torrent"
import { canStreamSelectedEpisodeAtom, type TorrentSearchDrawerType } from "../torrent-search-state"
import { describeMatchedResult } from "./result-description"
import { TorrentResultItem } from "./torrent-result-item"
import { useStreamTorrent } from "./use-stream-torrent"

interface PreviousTorrentSelectionProps {
    type: TorrentSearchDrawerType
    entry: AnimeEntry
    debridAvailability: TorrentSearchResult["debridInstantAvailability"]
    isSpoiler: boolean
}

/** Offers the torrent that the anime was last streamed from. */
export function PreviousTorrentSelection({
    type,
    entry,
    debridAvailability,
    isSpoiler,
}: PreviousTorrentSelectionProps) {
    const { data: history } = useGetTorrentstreamBatchHistory(entry.mediaId)
    const streamTorrent = useStreamTorrent(type, entry)
    const canStream = useAtomValue(canStreamSelectedEpisodeAtom)
    const { torrent, metadata } = history ?? {}
    const media = entry.media ?? {}
    const hash = torrent?.infoHash ?? ""
    if (!torrent || !canStream) return null
    return (
        <section className="space-y-2">
            <h4 className="font-semibold text-sm">Previous selection</h4>
            <TorrentResultItem
                torrent={torrent}
                description={describeMatchedResult({ torrent }, media, { torrentMetadata: { [hash]: { metadata } } })}
                media={media}
                metadata={metadata}
                debridCached={type.startsWith("debrid") && hash in (debridAvailability ?? {})}
                isSelected={false}
                onClick={streamTorrent}
                isSpoiler={isSpoiler}
            />
        </section>
    )
}
