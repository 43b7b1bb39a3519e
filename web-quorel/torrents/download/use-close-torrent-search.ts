import { useStore } from "jotai"
import { useRouter } from "@/core/navigation/router"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    torrentConfirmationModalOpenAtom,
    torrentFileSelectionDownloadAtom,
    torrentSearchDrawerTypeAtom,
} from "../torrent-search-state"

/**
 * Returns a function that closes the torrent search and its download dialogs. If the function receives a URL, it also
 * opens that page.
 */
export function useCloseTorrentSearch() {
    const store = useStore()
    const { push } = useRouter()
    return useLatestCallback((address?: "/torrent-list" | "/debrid") => {
        store.set(torrentFileSelectionDownloadAtom, undefined)
        store.set(torrentConfirmationModalOpenAtom, false)
        store.set(torrentSearchDrawerTypeAtom, undefined)
        if (address) push(address)
    })
}
