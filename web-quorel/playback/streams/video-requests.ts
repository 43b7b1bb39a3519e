import type { PendingVideo, VideoIdentity, VideoKind } from "./stream-records"

interface VideoRequest {
    identity: VideoIdentity
    sendRequest: () => Promise<unknown>
    /** Resolves to true if the server accepted the request. */
    response: Promise<boolean>
    hasResponse: boolean
}

/** The latest request of each kind. */
const requests = new Map<VideoKind, VideoRequest>()

export function requestVideo(
    kind: VideoKind,
    identity: VideoIdentity,
    sendRequest: () => Promise<unknown>,
): Promise<boolean> {
    const response = sendRequest().then(
        () => true,
        () => false,
    )
    const request: VideoRequest = { identity, sendRequest, response, hasResponse: false }
    requests.set(kind, request)
    void response.then(() => {
        request.hasResponse = true
    })
    return response
}

/**
 * Returns the request for a video. Undefined if this page hasn't requested the video, or if a later request of the same
 * kind has replaced it.
 */
export function findRequest({ kind, identity }: PendingVideo): VideoRequest | undefined {
    const request = kind && requests.get(kind)
    return request?.identity === identity ? request : undefined
}
