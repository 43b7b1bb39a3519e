import { useGetBuiltInTorrentDetails } from "@/core/api/torrent-client"

export function useTorrentDetails(hash: string | null | undefined) {
    const { data, isLoading, isFetched, refetch } = useGetBuiltInTorrentDetails(hash)
    // While the first reply keeps failing, each poll is a first one again.
    return { details: data, isLoading: isLoading && !isFetched, refetch }
}
