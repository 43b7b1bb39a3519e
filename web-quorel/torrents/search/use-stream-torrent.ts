import { useSetAtom, useStore } from "jotai"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useAutoPlayTorrent } from "@/playback/streams/autoplay-info"
import { useDebridstreamSelection, useTorrentstreamSelection } from "@/playback/streams/use-stream-selection"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    type TorrentSearchDrawerType,
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "../torrent-search-state"

/** Streams the sought episode from a torrent, or first asks for the file, as the search's type wants it. */
export function useStreamTorrent(type: TorrentSearchDrawerType, entry: AnimeEntry) {
    const store = useStore()
    const chooseFile = useSetAtom(torrentForFileSelectionAtom)
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const { setAutoPlayTorrent } = useAutoPlayTorrent()
    const torrents = useTorrentstreamSelection()
    const debrid = useDebridstreamSelection()

    return useLatestCallback((torrent: AnimeTorrent) => {
        const { aniDBEpisode, episodeNumber } = store.get(torrentSearchStreamEpisodeAtom) ?? {}
        if (!aniDBEpisode || type === "download") return
        if (type === "torrentstream-select-file" || type === "debridstream-select-file") {
            chooseFile(torrent)
            return
        }
        const choice = { torrent, mediaId: entry.mediaId ?? 0, aniDBEpisode, episodeNumber: episodeNumber ?? 0 }
        setAutoPlayTorrent(torrent, entry)
        if (type === "torrentstream-select") torrents.handleStreamSelection(choice)
        else debrid.handleStreamSelection({ ...choice, chosenFileId: "" })
        setDrawerType(undefined)
    })
}
