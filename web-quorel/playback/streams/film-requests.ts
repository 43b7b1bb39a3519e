import type { ComingFilm, FilmKind, StreamOrigin } from "./stream-records"

interface FilmRequest {
    origin: StreamOrigin
    ask: () => Promise<unknown>
    /** Whether the server has agreed to play it. */
    answer: Promise<boolean>
    isAnswered: boolean
}

/** The last one of each kind: the server plays that in place of the one before. */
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

/** Unless the server was asked for another film of its kind since. */
export function findRequest({ kind, origin }: ComingFilm): FilmRequest | undefined {
    const request = kind && requests.get(kind)
    return request?.origin === origin ? request : undefined
}
