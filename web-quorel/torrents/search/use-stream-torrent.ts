import { useSetAtom, useStore } from "jotai"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useAutoPlayTorrent } from "@/playback/streams/autoplay-info"
import { useStreamStarter } from "@/playback/streams/use-stream-starter"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    type TorrentSearchDrawerType,
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "../torrent-search-state"

/**
 * Returns a function that streams the episode from a torrent, or opens the file selection if the search type requires
 * it. The function returns false if the episode can't be streamed.
 */
export function useStreamTorrent(type: TorrentSearchDrawerType, entry: AnimeEntry) {
    const store = useStore()
    const chooseFile = useSetAtom(torrentForFileSelectionAtom)
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const { setAutoPlayTorrent } = useAutoPlayTorrent()
    const { startStream } = useStreamStarter(type.startsWith("debrid") ? "debrid" : "torrent")

    return useLatestCallback((torrent: AnimeTorrent): boolean => {
        const { aniDBEpisode, episodeNumber } = store.get(torrentSearchStreamEpisodeAtom) ?? {}
        if (!aniDBEpisode || type === "download") return false
        if (type === "torrentstream-select-file" || type === "debridstream-select-file") {
            chooseFile(torrent)
            return true
        }
        setAutoPlayTorrent(torrent, entry)
        startStream({
            start: { from: "torrent", torrent },
            episode: { mediaId: entry.mediaId ?? 0, aniDBEpisode, episodeNumber: episodeNumber ?? 0 },
        })
        setDrawerType(undefined)
        return true
    })
}
