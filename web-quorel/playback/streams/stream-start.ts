import type { AnimeTorrent, BatchEpisodeFiles } from "@/core/records/torrent"
import { findBatchEpisodeFile, findDebridBatchFile, type RequestedEpisode } from "./batch-episode-files"
import type { StreamKind } from "./stream-kinds"

/** How an episode's stream starts. */
export type StreamStart =
    /** The server chooses the torrent. */
    | { from: "server" }
    /** Without a file, the server picks it. A debrid service may call its files by any text. */
    | { from: "torrent"; torrent: AnimeTorrent; fileIndex?: number | string; batchEpisodeFiles?: BatchEpisodeFiles }
    /** The user looks for a torrent. */
    | { from: "search" }

interface StreamSituation {
    kind: StreamKind
    episode: RequestedEpisode
    isServerChoosing: boolean
    /** Where other episodes of the anime came from, as far as it holds this one, too. */
    previous?: { torrent?: AnimeTorrent | null; batchEpisodeFiles?: BatchEpisodeFiles | null } | null
    /**
     * "known": the file is known, or the previous torrent is of no use. "best": the server picks what isn't known.
     * "server": it picks in any case.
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
