import type { ComingFilm, FilmKind, StreamOrigin } from "./stream-records"

interface FilmRequest {
    origin: StreamOrigin
    ask: () => Promise<unknown>
    /** Resolves to whether the server accepted the request. */
    answer: Promise<boolean>
    isAnswered: boolean
}

/** The latest request of each kind, which replaces the previous one on the server. */
const requests = new Map<FilmKind, FilmRequest>()

export function requestFilm(kind: FilmKind, origin: StreamOrigin, ask: () => Promise<unknown>): Promise<boolean> {
    const answer = ask().then(
        () => true,
        () => false,
    )
    const request: FilmRequest = { origin, ask, answer, isAnswered: false }
    requests.set(kind, request)
    void answer.then(() => {
        request.isAnswered = true
    })
    return answer
}

/** Returns the request for a video, or undefined if a later one of the same kind has replaced it. */
export function findRequest({ kind, origin }: ComingFilm): FilmRequest | undefined {
    const request = kind && requests.get(kind)
    return request?.origin === origin ? request : undefined
}
