import { atom, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useGetAutoDownloaderItems } from "@/core/api/auto-downloader-items"
import { usePathname } from "@/core/navigation/router"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"

export const autoDownloaderItemsAtom = atom<AutoDownloaderItem[]>([])

/** Number of queued items, without those that are delayed to wait for a better release. */
export const autoDownloaderQueueCountAtom = atom(
    (get) => get(autoDownloaderItemsAtom).filter(({ isDelayed }) => !isDelayed).length,
)

/** Keeps `autoDownloaderItemsAtom` up to date. On the auto downloader's page, the page itself requests the items. */
export function useAutoDownloaderItemsLoader(): void {
    const { data: items } = useGetAutoDownloaderItems({ enabled: usePathname() !== "/auto-downloader" })
    const setItems = useSetAtom(autoDownloaderItemsAtom)

    useEffect(() => setItems(items ?? []), [items, setItems])
}
