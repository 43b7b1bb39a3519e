import { useGetBuiltInTorrentDetails } from "@/core/api/torrent-client"

/**
 * Returns the torrent's details. Stops requesting them while the torrent is being removed, because the server may no
 * longer have it.
 */
export function useTorrentDetails(hash: string | null | undefined, isLeaving: boolean) {
    const { data, isLoading } = useGetBuiltInTorrentDetails(hash, { enabled: !isLeaving })
    return { details: data, isLoading }
}
