import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"

/** "/entry?id=1&download=true" opens the search for torrents, and is then the plain address of the page. */
export function useDownloadAddress(): void {
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const { replace } = useRouter()
    const pathname = usePathname()
    const search = useSearchParams()
    const download = search.get("download")
    const id = search.get("id")

    useEffect(() => {
        if (download === null || getEntryType(pathname) !== "anime") return
        setDrawerType("download")
        replace(`${pathname}?id=${id}`)
    }, [download, id, pathname, setDrawerType, replace])

    // The search of a page that was left must not open on the next one.
    useEffect(() => () => setDrawerType(undefined), [setDrawerType])
}
