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
 * "/entry?id=1&download=true" opens the search for torrents, and is then the plain address of the page. In place of
 * "true" there may be the number of the episode to look for.
 */
export function useDownloadAddress(): void {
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

    // The search of an anime that was left must not go on at the next one. A magnet link's is for the next one already.
    const store = useStore()
    useEffect(
        () => () => {
            const isForStream = store.get(torrentSearchDrawerTypeAtom) !== "download"
            const soughtId = store.get(torrentSearchStreamEpisodeAtom)?.baseAnime?.id
            if (isForStream && soughtId && soughtId !== Number(id)) return
            store.set(torrentSearchDrawerTypeAtom, undefined)
            // At once: while the search slides away, a torrent with one file would start by itself.
            store.set(torrentForFileSelectionAtom, undefined)
        },
        [store, id],
    )
}
