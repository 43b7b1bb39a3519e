import { useStore } from "jotai"
import { useEffect, useRef } from "react"
import { useUpdateMangaProgress } from "@/core/api/manga-chapters"
import { FailedRequest } from "@/core/api/request-errors"
import type { MangaEntry } from "@/core/records/manga"
import { waitForReconnect } from "@/core/socket/on-reconnect"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { currentMangaChapterAtom, type MangaReaderChapter } from "./current-chapter"

interface ReadingProgressOptions {
    entry: MangaEntry
    chapter: MangaReaderChapter
    /** The chapter number without decimals, for comparison with the user's progress. */
    chapterNumber: number
    /** True if the user has reached the end of the chapter and its last page has loaded. */
    isChapterRead: boolean
    goToNextChapter: () => void
}

/** Updates the user's progress on the server: on request, or automatically if enabled in the settings. */
export function useReadingProgress({
    entry,
    chapter,
    chapterNumber,
    isChapterRead,
    goToNextChapter,
}: ReadingProgressOptions) {
    const store = useStore()
    const updatesByItself = useServerStatus()?.settings?.manga?.mangaAutoUpdateProgress === true
    const { mutate, mutateAsync, isPending } = useUpdateMangaProgress(entry.mediaId)
    // A separate mutation for retries, because the user may already be marking the next chapter as read.
    const { mutate: sendAgain } = useUpdateMangaProgress(entry.mediaId)
    const isDue = chapterNumber > (entry.listData?.progress ?? 0)
    const request = {
        chapterNumber,
        mediaId: entry.mediaId ?? 0,
        malId: entry.media?.idMal || undefined,
        totalChapters: entry.media?.chapters ?? 0,
    }

    const updateAndGoOn = useLatestCallback(() => {
        if (!isDue || isPending) return
        // While the request was pending, the user may have closed the reader or opened another chapter.
        const isStillOpen = () => store.get(currentMangaChapterAtom) === chapter
        mutate(request, { onSuccess: () => isStillOpen() && goToNextChapter() })
    })

    /**
     * Updates progress automatically, and retries once if there was no connection. Manual updates aren't retried,
     * because the user can press the button again.
     */
    const report = useLatestCallback(() => {
        // Created before the request, because the connection may return before the request fails.
        const reconnection = waitForReconnect(store)
        const wasOnline = navigator.onLine
        mutateAsync(request).catch(async (error) => {
            const isAnswered = !(error instanceof FailedRequest) || error.status !== undefined
            // If the server responded with an error, it has rejected the update, so don't retry. During an internet
            // outage, the error may only mean that the server couldn't reach the user's list.
            if (isAnswered && wasOnline && navigator.onLine) return
            await reconnection
            // Wait for the internet only if the server had responded. If the server was unreachable, it may accept the
            // update without internet, because in offline mode it stores the progress itself.
            while (isAnswered && !navigator.onLine) await waitForReconnect(store)
            sendAgain(request)
        })
    })

    const reportedId = useRef<string>(undefined)
    useEffect(() => {
        if (!updatesByItself || !isChapterRead || !isDue || isPending || reportedId.current === chapter.chapterId)
            return
        reportedId.current = chapter.chapterId
        report()
    }, [updatesByItself, isChapterRead, isDue, isPending, chapter.chapterId, report])

    return { isDue, isUpdating: isPending, updateAndGoOn }
}
