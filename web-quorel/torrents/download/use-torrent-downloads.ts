import { useStore } from "jotai"
import { useDebridAddTorrents } from "@/core/api/debrid"
import { useTorrentClientDownload } from "@/core/api/torrent-client"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AnimeTorrent } from "@/core/records/torrent"
import { selectedTorrentsAtom, torrentConfirmationModalOpenAtom } from "../torrent-search-state"
import { useCloseTorrentSearch } from "./use-close-torrent-search"
import { useSaveTorrentFiles } from "./use-save-torrent-files"

interface TorrentDownloadsOptions {
    torrents: AnimeTorrent[]
    destination: string
    media: AnimeMedia
}

/**
 * Returns functions that download the selected torrents in different ways. Each closes the search once the server has
 * accepted the download. If the user has continued to search in the meantime, the search stays open, and the downloaded
 * torrents are deselected, so that the next download doesn't include them again.
 */
export function useTorrentDownloads({ torrents, destination, media }: TorrentDownloadsOptions) {
    const store = useStore()
    const closeSearch = useCloseTorrentSearch()
    const endSearch = (address?: "/torrent-list" | "/debrid") => {
        const isUnchanged = store.get(torrentConfirmationModalOpenAtom) && store.get(selectedTorrentsAtom) === torrents
        if (isUnchanged) closeSearch(address)
        else store.set(selectedTorrentsAtom, (selected) => selected.filter((torrent) => !torrents.includes(torrent)))
    }
    const client = useTorrentClientDownload()
    const debrid = useDebridAddTorrents()
    const { save, isSaving } = useSaveTorrentFiles({ destination, media, onSuccess: () => endSearch() })

    const download = (smartSelect: { enabled: boolean; missingEpisodeNumbers: number[] }) =>
        client.mutate({ torrents, destination, smartSelect, media }, { onSuccess: () => endSearch("/torrent-list") })

    return {
        isBusy: client.isPending || debrid.isPending || isSaving,
        isClientBusy: client.isPending,
        isDebridBusy: debrid.isPending,
        isSaving,
        downloadAll: () => download({ enabled: false, missingEpisodeNumbers: [] }),
        downloadEpisodes: (missingEpisodeNumbers: number[]) => download({ enabled: true, missingEpisodeNumbers }),
        downloadWithDebrid: () =>
            debrid.mutate({ torrents, destination, media }, { onSuccess: () => endSearch("/debrid") }),
        saveTorrentFiles: save,
    }
}
