import { useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { TorrentFilePreview } from "@/core/records/torrent"
import { useSelectedDebridService } from "@/core/state/server-status"
import { useAutoPlayTorrent } from "@/playback/streams/autoplay-info"
import type { StreamKind } from "@/playback/streams/stream-kinds"
import { useStreamStarter } from "@/playback/streams/use-stream-starter"
import {
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getPickedBatchFiles } from "./picked-batch-files"

const LOGS = {
    torrent: createLogger("TORRENT STREAM FILE SELECTION"),
    debrid: createLogger("DEBRID STREAM FILE SELECTION"),
}

/** Returns a function that streams the selected file and closes the torrent search. */
export function useStreamPickedFile(kind: StreamKind, entry: AnimeEntry) {
    const store = useStore()
    const { selectedDebridService } = useSelectedDebridService()
    const { setAutoPlayTorrent } = useAutoPlayTorrent()
    const { startStream } = useStreamStarter(kind)

    return useLatestCallback((file: TorrentFilePreview, files: TorrentFilePreview[]) => {
        const torrent = store.get(torrentForFileSelectionAtom)
        const episode = store.get(torrentSearchStreamEpisodeAtom)
        const fileId = kind === "torrent" ? (file.index ?? 0) : file.fileId
        if (!torrent || !episode?.aniDBEpisode || fileId == null || fileId === "") return

        const current = Number(fileId)
        const canContinue = Number.isInteger(current) && (kind === "torrent" || selectedDebridService !== "torbox")
        const batchEpisodeFiles = canContinue ? getPickedBatchFiles(files, current, episode) : undefined
        LOGS[kind].info("Saving torrent for auto play", batchEpisodeFiles)
        setAutoPlayTorrent(torrent, entry, batchEpisodeFiles)

        startStream({
            start: { from: "torrent", torrent, fileIndex: fileId, batchEpisodeFiles },
            episode: {
                mediaId: entry.mediaId ?? 0,
                aniDBEpisode: episode.aniDBEpisode,
                episodeNumber: episode.episodeNumber ?? 0,
            },
        })

        store.set(torrentForFileSelectionAtom, undefined)
        store.set(torrentSearchDrawerTypeAtom, undefined)
    })
}
