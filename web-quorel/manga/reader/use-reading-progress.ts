import { useStore } from "jotai"
import { useEffect, useRef } from "react"
import { useUpdateMangaProgress } from "@/core/api/manga-chapters"
import { FailedRequest } from "@/core/api/request-errors"
import type { MangaEntry } from "@/core/records/manga"
import { nextServerReturn } from "@/core/socket/next-server-return"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { currentMangaChapterAtom, type MangaReaderChapter } from "./current-chapter"

interface ReadingProgressOptions {
    entry: MangaEntry
    chapter: MangaReaderChapter
    /** The chapter's number, as the user's progress counts it. */
    chapterNumber: number
    /** The user has come to the end of the chapter's pages, and the last one was there. */
    isChapterRead: boolean
    goToNextChapter: () => void
}

/** Tells the server which chapter has been read: when the user says so, or by itself where that is set. */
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
    // On its own: the user may be marking the next chapter by then.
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
        // The reader may have been closed meanwhile.
        const isStillOpen = () => store.get(currentMangaChapterAtom) === chapter
        mutate(request, { onSuccess: () => isStillOpen() && goToNextChapter() })
    })

    /** Who has pressed the button can press it again. What fails here for want of a connection is sent once more. */
    const report = useLatestCallback(() => {
        // A failure may be known only after that.
        const serverReturn = nextServerReturn(store)
        const wasOnline = navigator.onLine
        mutateAsync(request).catch(async (error) => {
            const isAnswered = !(error instanceof FailedRequest) || error.status !== undefined
            // A server without the internet answers, too, but in vain.
            if (isAnswered && wasOnline && navigator.onLine) return
            await serverReturn
            // One that was away may need no internet: offline, it keeps the progress itself.
            while (isAnswered && !navigator.onLine) await nextServerReturn(store)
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
