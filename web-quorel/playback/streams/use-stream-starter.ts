import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useAutoPlayTorrent } from "./autoplay-info"
import type { StreamKind } from "./stream-kinds"
import type { StreamStart } from "./stream-start"
import { useStreamSearch } from "./use-stream-search"
import { type StreamedEpisode, useDebridstreamSelection, useTorrentstreamSelection } from "./use-stream-selection"

interface StartStreamOptions {
    start: Exclude<StreamStart, { from: "search" }>
    episode: StreamedEpisode
    /** True if the stream should only be prepared, not played. Ignored for debrid streams. */
    preload?: boolean
}

/** Returns functions that start streams of one kind. */
export function useStreamStarter(kind: StreamKind) {
    const torrents = useTorrentstreamSelection()
    const debrid = useDebridstreamSelection()
    const { setAutoPlayTorrent } = useAutoPlayTorrent()
    const searchTorrent = useStreamSearch(kind)

    const startStream = useLatestCallback(({ start, episode, preload }: StartStreamOptions) => {
        if (start.from === "server") {
            if (kind === "torrent") torrents.handleAutoSelectStream({ ...episode, preload })
            else debrid.handleAutoSelectStream(episode)
            return
        }
        const { torrent, fileIndex, batchEpisodeFiles } = start
        const choice = { ...episode, torrent, batchEpisodeFiles }
        if (kind === "debrid") {
            debrid.handleStreamSelection({ ...choice, chosenFileId: String(fileIndex ?? "") })
            return
        }
        const chosenFileIndex = fileIndex === undefined ? undefined : Number(fileIndex)
        torrents.handleStreamSelection({ ...choice, chosenFileIndex, preload })
        // Remember the torrent and its current file, so that the next episode's file can be found.
        if (batchEpisodeFiles && !preload) setAutoPlayTorrent(torrent, episode, batchEpisodeFiles)
    })

    /** Starts the stream or opens the torrent search. Only episodes with an AniDB number can be streamed. */
    const playEpisode = useLatestCallback((start: StreamStart, mediaId: number, episode: AnimeEntryEpisode) => {
        const { episodeNumber, aniDBEpisode } = episode
        if (start.from === "search") searchTorrent(episode)
        else if (aniDBEpisode) {
            startStream({ start, episode: { mediaId, episodeNumber: episodeNumber ?? 0, aniDBEpisode } })
        }
    })

    return {
        startStream,
        playEpisode,
        isUsingNativePlayer: torrents.isUsingNativePlayer,
        isPending: kind === "torrent" ? torrents.isPending : debrid.isPending,
    }
}
