import { useState } from "react"
import { isSourceRefreshActive, useGetMangaSourceRefresh } from "@/core/api/manga"
import { useStartMangaSourceRefresh } from "@/core/api/manga-chapters"
import { toast } from "@/core/browser/toast"

export type SourceRefresh = ReturnType<typeof useSourceRefresh>

/**
 * Returns the state of source refreshes on the server, and a function that refreshes the source of one manga. The
 * function saves the manga's provider first, because the server refreshes the saved one.
 */
export function useSourceRefresh(mediaId: number, saveProvider: () => Promise<boolean>) {
    const { data: job } = useGetMangaSourceRefresh()
    const { mutate, isPending } = useStartMangaSourceRefresh()
    const [isSaving, setSaving] = useState(false)
    return {
        isRunning: isSourceRefreshActive(job),
        isStarting: isSaving || isPending,
        async start() {
            setSaving(true)
            const isSaved = await saveProvider()
            setSaving(false)
            if (!isSaved) return
            mutate(
                { mode: "refresh_selected", mediaIds: [mediaId] },
                { onSuccess: () => toast.info("Source refresh started") },
            )
        },
    }
}
