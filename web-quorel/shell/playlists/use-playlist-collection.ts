import { useMemo } from "react"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import type { LibraryCollection } from "@/core/records/library-collection"
import { addStreamedAnime } from "@/library/collection/library-status-lists"

/** Returns the anime that can be added to playlists: those in the library and those that are only streamed. */
export function usePlaylistCollection(): { collection: LibraryCollection | undefined; isLoaded: boolean } {
    const { data } = useGetLibraryCollection({ refetchOnMount: false })
    const { lists, stream } = data ?? {}
    const isLoaded = data !== undefined
    const collection = useMemo(
        () => (isLoaded ? { lists: addStreamedAnime(lists, stream?.anime, stream?.listData) } : undefined),
        [isLoaded, lists, stream],
    )
    return { collection, isLoaded }
}
