import type { PendingVideo, StreamOrigin, VideoKind } from "./stream-records"

interface VideoRequest {
    origin: StreamOrigin
    ask: () => Promise<unknown>
    /** Resolves to true if the server accepted the request. */
    answer: Promise<boolean>
    isAnswered: boolean
}

/** The latest request of each kind, which replaces the previous one on the server. */
const requests = new Map<VideoKind, VideoRequest>()

export function requestVideo(kind: VideoKind, origin: StreamOrigin, ask: () => Promise<unknown>): Promise<boolean> {
    const answer = ask().then(
        () => true,
        () => false,
    )
    const request: VideoRequest = { origin, ask, answer, isAnswered: false }
    requests.set(kind, request)
    void answer.then(() => {
        request.isAnswered = true
    })
    return answer
}

/** Returns the request for a video, or undefined if a later one of the same kind has replaced it. */
export function findRequest({ kind, origin }: PendingVideo): VideoRequest | undefined {
    const request = kind && requests.get(kind)
    return request?.origin === origin ? request : undefined
}
