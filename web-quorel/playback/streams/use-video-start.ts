import { useStore } from "jotai"
import { useContext } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { delayVideoRequests, waitForDelays } from "./delay-video-requests"
import { rememberedStreamAtom } from "./remembered-stream"
import { getRequestedStreams, type PendingVideo, type VideoIdentity, type VideoKind } from "./stream-records"
import { ownPendingVideoAtom, streamRecordsAtom } from "./stream-state"
import { useEndStreams, useStopPendingVideo } from "./use-end-streams"
import { notePlaybackRequested } from "./video-attendance"
import { VideoRequesterContext } from "./video-requester"
import { findRequest, requestVideo } from "./video-requests"

type VideoFacts = Pick<PendingVideo, "names" | "opensInOtherPlayer" | "requestedBy">

/**
 * Returns a function that requests a video from the server. The request waits while an earlier stream is being stopped
 * or an earlier file is being opened. If several requests wait, only the last one is sent.
 */
export function useVideoStart() {
    const store = useStore()
    const requestedBy = useContext(VideoRequesterContext)
    const stopPendingVideo = useStopPendingVideo()

    return useLatestCallback(
        async (kind: VideoKind, sendRequest: () => Promise<unknown>, video: VideoFacts = {}): Promise<void> => {
            const identity: VideoIdentity = {}
            notePlaybackRequested()
            const before = store.get(ownPendingVideoAtom)
            store.set(streamRecordsAtom, { type: "start", kind, identity, requestedBy, ...video })
            // The server itself replaces a remembered stream of the same kind, so forget it. A stream of another kind
            // must still be stopped.
            store.set(rememberedStreamAtom, (stream) =>
                stream && stream.kind !== kind ? { ...stream, isReplaced: true } : undefined,
            )
            if (before && before.kind !== kind) void stopPendingVideo(before)
            await waitForDelays()
            if (store.get(streamRecordsAtom).pending?.identity !== identity) return

            store.set(streamRecordsAtom, { type: "requested" })
            const response = requestVideo(kind, identity, sendRequest)
            if (kind === "file") delayVideoRequests(response)
            void response.then((isAccepted) =>
                store.set(streamRecordsAtom, { type: isAccepted ? "accepted" : "over", identity }),
            )
        },
    )
}

/**
 * Returns a function that stops a stream and requests it again, unless the user has requested another video by then.
 */
export function useRepeatVideoStart() {
    const store = useStore()
    const startVideo = useVideoStart()
    const endStreams = useEndStreams({ isQuiet: true })

    return useLatestCallback(async (video: PendingVideo): Promise<void> => {
        const { identity, kind, requestedBy, names, opensInOtherPlayer } = video
        const sendRequest = findRequest(video)?.sendRequest
        if (!sendRequest || !kind || !requestedBy) return
        const facts = { requestedBy, names, opensInOtherPlayer }
        // Reset the phase to "waiting", so that the server's "stopped" event doesn't end the new request.
        store.set(streamRecordsAtom, { type: "start", kind, identity, ...facts })
        await endStreams(getRequestedStreams(video))
        if (store.get(streamRecordsAtom).pending?.identity === identity) await startVideo(kind, sendRequest, facts)
    })
}
