import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { useGetAnimeEpisodeCollection } from "@/core/api/anime"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { magnetFlowMediaIdAtom } from "./magnet-flow-state"

/** Returns the selected anime and its episodes, sorted by number. */
export function useMagnetFlowAnime() {
    const mediaId = useAtomValue(magnetFlowMediaIdAtom)
    const entry = useGetAnimeEntry(mediaId)
    const collection = useGetAnimeEpisodeCollection(mediaId)
    const requests = [entry, collection]
    const episodes = useMemo(
        () =>
            [...(collection.data?.episodes ?? [])].sort(
                (one, other) => (one.episodeNumber ?? 0) - (other.episodeNumber ?? 0),
            ),
        [collection.data],
    )
    return {
        entry: entry.data,
        episodes,
        isLoading: requests.some(({ isLoading }) => isLoading),
        isFailed: requests.some(({ isLoadingError }) => isLoadingError),
        retry: () => {
            for (const request of requests) if (request.isLoadingError) void request.refetch()
        },
    }
}
