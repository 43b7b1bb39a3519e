import { useEffect, useRef } from "react"
import { useGetMangaSourceRefresh } from "@/core/api/manga"
import { inOrder, invalidate, withoutWaiting, writeReplyTo } from "@/core/api/success-steps"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { isSourceRefreshOver } from "@/manga/source-refresh/source-refresh-job"

/** Refetches the preferences before the chapters, because a source refresh can select other sources. */
const refetchChapters = inOrder(
    invalidate("MANGA", "GetMangaPreferences"),
    withoutWaiting(invalidate("MANGA", "GetMangaLatestChapterNumbersMap")),
    withoutWaiting(invalidate("MANGA", "GetMangaEntryChapters")),
    withoutWaiting(invalidate("MANGA", "GetMangaEntryPages")),
)

const storeReply = writeReplyTo("MANGA", "GetMangaSourceRefresh")
const storeJob = (job: unknown) => storeReply(job, undefined)

/** Keeps the state of the server's manga source refresh up to date, and reloads the chapters when a job has ended. */
export function MangaSourceRefreshListener() {
    const { data: job } = useGetMangaSourceRefresh()
    const handledJobId = useRef<string>(undefined)
    useWebsocketMessageListener({ type: "manga-source-refresh-job-updated", onMessage: storeJob })

    const endedJobId = isSourceRefreshOver(job) ? job?.id : undefined
    useEffect(() => {
        if (!endedJobId || endedJobId === handledJobId.current) return
        handledJobId.current = endedJobId
        void refetchChapters(undefined, undefined)
    }, [endedJobId])

    return null
}
