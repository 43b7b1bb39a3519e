import { useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import {
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"

/**
 * Opens the torrent search for URLs such as "/entry?id=1&download=true", and then removes all parameters except the ID.
 * Instead of "true", `download` can be the number of the episode to search for.
 */
export function useDownloadUrlParameter(): void {
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const setSoughtEpisode = useSetAtom(torrentSearchEpisodeNumberAtom)
    const { replace } = useRouter()
    const pathname = usePathname()
    const search = useSearchParams()
    const download = search.get("download")
    const id = search.get("id")

    useEffect(() => {
        if (download === null || getEntryType(pathname) !== "anime") return
        const episode = Number(download)
        if (episode > 0) setSoughtEpisode(episode)
        setDrawerType("download")
        replace(`${pathname}?id=${id}`)
    }, [download, id, pathname, setSoughtEpisode, setDrawerType, replace])

    // Close the torrent search when the user leaves the anime. Keep it open if it was just opened to stream another
    // anime, for example from a magnet link.
    const store = useStore()
    useEffect(
        () => () => {
            const isForStream = store.get(torrentSearchDrawerTypeAtom) !== "download"
            const soughtId = store.get(torrentSearchStreamEpisodeAtom)?.baseAnime?.id
            if (isForStream && soughtId && soughtId !== Number(id)) return
            store.set(torrentSearchDrawerTypeAtom, undefined)
            // Clear this now; otherwise a single-file torrent starts playing while the drawer closes.
            store.set(torrentForFileSelectionAtom, undefined)
        },
        [store, id],
    )
}
