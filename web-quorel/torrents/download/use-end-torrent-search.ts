import { useStore } from "jotai"
import { useRouter } from "@/core/navigation/router"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    torrentConfirmationModalOpenAtom,
    torrentFileSelectionDownloadAtom,
    torrentSearchDrawerTypeAtom,
} from "../torrent-search-state"

/** Closes the search with all that is open over it, once a download has begun, and may go to where that is seen. */
export function useEndTorrentSearch() {
    const store = useStore()
    const { push } = useRouter()
    return useLatestCallback((address?: "/torrent-list" | "/debrid") => {
        store.set(torrentFileSelectionDownloadAtom, undefined)
        store.set(torrentConfirmationModalOpenAtom, false)
        store.set(torrentSearchDrawerTypeAtom, undefined)
        if (address) push(address)
    })
}
