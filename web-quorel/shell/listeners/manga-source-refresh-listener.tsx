import { useEffect, useRef } from "react"
import { useGetMangaSourceRefresh } from "@/core/api/manga"
import { inOrder, invalidate, withoutWaiting, writeReplyTo } from "@/core/api/success-steps"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { isSourceRefreshOver } from "@/manga/source-refresh/source-refresh-job"

/** A job changes the chosen sources, and so what is known of each manga's chapters. */
const refetchChapters = inOrder(
    invalidate("MANGA", "GetMangaPreferences"),
    withoutWaiting(invalidate("MANGA", "GetMangaLatestChapterNumbersMap")),
    withoutWaiting(invalidate("MANGA", "GetMangaEntryChapters")),
    withoutWaiting(invalidate("MANGA", "GetMangaEntryPages")),
)

const storeReply = writeReplyTo("MANGA", "GetMangaSourceRefresh")
const storeJob = (job: unknown) => storeReply(job, undefined)

/** Follows the server's refresh of the manga sources. */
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
