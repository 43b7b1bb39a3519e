import { useState } from "react"
import { isSourceRefreshActive, useGetMangaSourceRefresh } from "@/core/api/manga"
import { useStartMangaSourceRefresh } from "@/core/api/manga-chapters"
import { toast } from "@/core/browser/toast"

export type SourceRefresh = ReturnType<typeof useSourceRefresh>

/**
 * Returns a function that refreshes a manga's source, and whether any refresh is running, because the server runs only
 * one at a time. The source is saved first, because the server refreshes the saved one.
 */
export function useSourceRefresh(mediaId: number, keepProvider: () => Promise<boolean>) {
    const { data: job } = useGetMangaSourceRefresh()
    const { mutate, isPending } = useStartMangaSourceRefresh()
    const [isKeeping, setKeeping] = useState(false)
    return {
        isRunning: isSourceRefreshActive(job),
        isStarting: isKeeping || isPending,
        async start() {
            setKeeping(true)
            const isKept = await keepProvider()
            setKeeping(false)
            if (!isKept) return
            mutate(
                { mode: "refresh_selected", mediaIds: [mediaId] },
                { onSuccess: () => toast.info("Source refresh started") },
            )
        },
    }
}
