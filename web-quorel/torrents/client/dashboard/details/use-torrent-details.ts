import { useGetBuiltInTorrentDetails } from "@/core/api/torrent-client"

/** Of a torrent that is being removed, nothing is asked any more: the server may know it no longer. */
export function useTorrentDetails(hash: string | null | undefined, isLeaving: boolean) {
    const { data, isLoading } = useGetBuiltInTorrentDetails(hash, { enabled: !isLeaving })
    return { details: data, isLoading }
}
