import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { delayVideoRequests } from "./delay-video-requests"
import type { StreamKind } from "./stream-kinds"
import { endsWithPlayer, getRequestedStreams, type PendingVideo } from "./stream-records"
import { builtInPlayerAtom, ownPendingVideoAtom, streamRecordsAtom } from "./stream-state"
import { findRequest } from "./video-requests"

/**
 * Returns a function that stops the server's streams of the given kinds, and resolves to true if any of the requests
 * succeeded.
 */
export function useEndStreams(options?: { isQuiet: boolean }) {
    const { mutateAsync: stopTorrent } = useTorrentstreamStopStream(options)
    const { mutateAsync: cancelDebrid } = useDebridCancelStream(options)

    return useLatestCallback(async (kinds: StreamKind[]): Promise<boolean> => {
        if (kinds.length === 0) return false
        const stops = kinds.map((kind) =>
            kind === "torrent" ? stopTorrent() : cancelDebrid({ options: { removeTorrent: true } }),
        )
        const results = Promise.allSettled(stops)
        // Delay new requests, because the stop requests don't name a stream and would also stop one that starts now.
        delayVideoRequests(results)
        return (await results).some(({ status }) => status === "fulfilled")
    })
}

/**
 * Returns a function that stops the server from preparing a video. It resolves to true if the video can no longer open.
 */
export function useStopPendingVideo() {
    const endStreams = useEndStreams()
    const endLateStreams = useEndStreams({ isQuiet: true })

    return useLatestCallback(async (video: PendingVideo): Promise<boolean> => {
        const kinds = getRequestedStreams(video)
        const isEnded = await endStreams(kinds)
        const request = findRequest(video)
        if (!request || request.hasResponse) return isEnded
        // The server may start the stream after it has handled the stop request. So wait for the response to the start
        // request, then stop the stream again. This may fail if there is nothing left to stop.
        const isAccepted = await request.response
        return !isAccepted || !findRequest(video) || (await endLateStreams(kinds)) || isEnded
    })
}

/** Time in ms during which a video that the server didn't stop can still open. */
const LATE_OPENING = 30_000

/**
 * Returns a function that cancels a video at the user's request. If the server fails to stop another device's video,
 * the page keeps showing the video's progress.
 */
export function useEndPendingVideo() {
    const store = useStore()
    const stopPendingVideo = useStopPendingVideo()

    return useLatestCallback(async (video: PendingVideo): Promise<void> => {
        const { identity, requestedBy } = video
        store.set(streamRecordsAtom, { type: "cancelled", identity })
        const isStopped = await stopPendingVideo(video)
        if (!isStopped && !requestedBy) return
        if (!isStopped) await new Promise((resolve) => setTimeout(resolve, LATE_OPENING))
        store.set(streamRecordsAtom, { type: "over", identity })
    })
}

/**
 * Returns a function that cancels the pending video if the player requested it or waits for it. Call it before closing
 * the player at the user's request, but not when the server closes the player to open the next video.
 */
export function useCancelVideoOnClose(): () => void {
    const store = useStore()
    const endPendingVideo = useEndPendingVideo()

    return useLatestCallback(() => {
        const video = store.get(ownPendingVideoAtom)
        const isWaiting = !!store.get(builtInPlayerAtom)?.isWaiting
        if (video && endsWithPlayer(video, isWaiting)) void endPendingVideo(video)
        if (isWaiting) store.set(streamRecordsAtom, { type: "player-closed" })
    })
}
