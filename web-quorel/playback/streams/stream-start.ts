import type { AnimeTorrent, BatchEpisodeFiles } from "@/core/records/torrent"
import { findBatchEpisodeFile, findDebridBatchFile, type RequestedEpisode } from "./batch-episode-files"
import type { StreamKind } from "./stream-kinds"

/** How the torrent for an episode's stream is selected. */
export type StreamStart =
    /** The server selects the torrent. */
    | { from: "server" }
    /** If `fileIndex` is undefined, the server selects the file. Debrid services may use any string as the index. */
    | { from: "torrent"; torrent: AnimeTorrent; fileIndex?: number | string; batchEpisodeFiles?: BatchEpisodeFiles }
    /** The user searches for a torrent. */
    | { from: "search" }

interface StreamSituation {
    kind: StreamKind
    episode: RequestedEpisode
    isServerChoosing: boolean
    /** The torrent that other episodes of the anime were streamed from. It may lack this episode. */
    previous?: { torrent?: AnimeTorrent | null; batchEpisodeFiles?: BatchEpisodeFiles | null } | null
    /**
     * "known": use the previous torrent only if the episode's file is known. "best": if the file isn't known, let the
     * server select it. "server": always let the server select the file.
     */
    file: "known" | "best" | "server"
}

export function chooseStreamStart({ kind, episode, isServerChoosing, previous, file }: StreamSituation): StreamStart {
    if (isServerChoosing) return { from: "server" }
    const torrent = previous?.torrent
    if (!torrent) return { from: "search" }
    if (file === "server") return { from: "torrent", torrent }

    const found =
        kind === "torrent"
            ? findBatchEpisodeFile(previous.batchEpisodeFiles, episode.episodeNumber, episode.aniDBEpisode)
            : findDebridBatchFile(previous.batchEpisodeFiles, episode)
    if (file === "known" && found.fileIndex === undefined) return { from: "search" }
    return { from: "torrent", torrent, ...found }
}
