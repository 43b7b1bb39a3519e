import { useAtom } from "jotai"
import { useCallback } from "react"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { Received } from "@/core/records/received"
import type { AnimeTorrent, BatchEpisodeFiles } from "@/core/records/torrent"
import { atomPerMedia } from "@/core/state/atom-per-media"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { isRecord } from "@/core/state/stored-values"

// Store only the fields that are read, because complete records of a long series could fill the local storage.

type NumberedEpisode = Pick<AnimeEntryEpisode, "episodeNumber" | "aniDBEpisode">

/** The episode to stream after the current one. */
export type AutoplayInfo = Received<{
    /** Used to find the episode after the next one. */
    allEpisodes: NumberedEpisode[]
    entry: Pick<AnimeEntry, "mediaId">
    episodeNumber: number
    aniDBEpisode: string
    type: "torrentstream" | "debridstream"
}>

export const autoplayInfoAtom = checkedStoredAtom<AutoplayInfo | null>("tov-autoplay-info", null, (stored) =>
    isRecord(stored) ? (stored as AutoplayInfo) : null,
)

/** Returns the episode to stream after `episodeNumber`. Null if there is no such episode or it has no AniDB number. */
export function findAutoplayInfo(
    type: "torrentstream" | "debridstream",
    entry: Pick<AnimeEntry, "mediaId">,
    allEpisodes: NumberedEpisode[] | null | undefined,
    episodeNumber: number,
): AutoplayInfo | null {
    const next = allEpisodes?.find((episode) => episode.episodeNumber === episodeNumber + 1)
    if (!next?.aniDBEpisode) return null
    return {
        allEpisodes: allEpisodes?.map(({ episodeNumber, aniDBEpisode }) => ({ episodeNumber, aniDBEpisode })),
        entry: { mediaId: entry.mediaId },
        episodeNumber: next.episodeNumber,
        aniDBEpisode: next.aniDBEpisode,
        type,
    }
}

/**
 * A torrent that was streamed without auto-select. If it's a batch, further episodes of the anime can be streamed from
 * it.
 */
export type AutoPlayTorrent = Received<{
    entry: Pick<AnimeEntry, "mediaId">
    torrent: AnimeTorrent
    batchFiles: BatchEpisodeFiles
}>

export const autoPlayTorrentAtom = checkedStoredAtom<AutoPlayTorrent | null>(
    "tov-autoplay-selected-torrent",
    null,
    (stored) => (isRecord(stored) ? (stored as AutoPlayTorrent) : null),
)

/** The torrent in `autoPlayTorrentAtom` if it's a batch of this anime, otherwise null. */
export const rememberedBatchAtom = atomPerMedia((get, mediaId) => {
    const { entry, torrent, batchFiles } = get(autoPlayTorrentAtom) ?? {}
    return torrent?.isBatch && entry?.mediaId === mediaId ? { torrent, batchEpisodeFiles: batchFiles } : null
})

export function useAutoPlayTorrent() {
    const [autoPlayTorrent, storeTorrent] = useAtom(autoPlayTorrentAtom)
    const setAutoPlayTorrent = useCallback(
        (torrent: AnimeTorrent, { mediaId }: Pick<AnimeEntry, "mediaId">, batchFiles?: BatchEpisodeFiles | null) =>
            storeTorrent({ torrent, entry: { mediaId }, batchFiles }),
        [storeTorrent],
    )
    return { autoPlayTorrent, setAutoPlayTorrent }
}
