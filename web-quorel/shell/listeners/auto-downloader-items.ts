import { atom, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useGetAutoDownloaderItems } from "@/core/api/auto-downloader-items"
import { usePathname } from "@/core/navigation/router"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"

export const autoDownloaderItemsAtom = atom<AutoDownloaderItem[]>([])

/** Items that wait for a better release are not counted. */
export const autoDownloaderQueueCountAtom = atom(
    (get) => get(autoDownloaderItemsAtom).filter(({ isDelayed }) => !isDelayed).length,
)

/** Keeps the shared items current. The auto downloader's page loads them itself. */
export function useAutoDownloaderItemsLoader(): void {
    const { data: items } = useGetAutoDownloaderItems({ enabled: usePathname() !== "/auto-downloader" })
    const setItems = useSetAtom(autoDownloaderItemsAtom)

    useEffect(() => setItems(items ?? []), [items, setItems])
}
