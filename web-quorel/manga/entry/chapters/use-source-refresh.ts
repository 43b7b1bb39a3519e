import { isSourceRefreshActive, useGetMangaSourceRefresh } from "@/core/api/manga"
import { useStartMangaSourceRefresh } from "@/core/api/manga-chapters"
import { toast } from "@/core/browser/toast"

export type SourceRefresh = ReturnType<typeof useSourceRefresh>

/** Asks one manga's source anew. The server refreshes one thing at a time, the whole library included. */
export function useSourceRefresh(mediaId: number) {
    const { data: job } = useGetMangaSourceRefresh()
    const { mutate, isPending } = useStartMangaSourceRefresh()
    return {
        isRunning: isSourceRefreshActive(job),
        isStarting: isPending,
        start: () =>
            mutate(
                { mode: "refresh_selected", mediaIds: [mediaId] },
                { onSuccess: () => toast.info("Source refresh started") },
            ),
    }
}
