import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { findRequest } from "./film-requests"
import { holdUpFilms } from "./film-turn"
import type { StreamKind } from "./stream-kinds"
import { type ComingFilm, endsWithPlayer, getRequestedStreams } from "./stream-records"
import { ownComingFilmAtom, serverPlayerAtom, streamRecordsAtom } from "./stream-state"

/** Returns a function that stops the server's streams of the given kinds and resolves to whether any was stopped. */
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
        holdUpFilms(results)
        return (await results).some(({ status }) => status === "fulfilled")
    })
}

/**
 * Returns a function that stops the server from preparing a video. It resolves to true if the video can no longer open.
 */
export function useWithdrawFilm() {
    const endStreams = useEndStreams()
    const endLateStreams = useEndStreams({ isQuiet: true })

    return useLatestCallback(async (film: ComingFilm): Promise<boolean> => {
        const kinds = getRequestedStreams(film)
        const isEnded = await endStreams(kinds)
        const request = findRequest(film)
        if (!request || request.isAnswered) return isEnded
        // The server may have started the stream only after the first stop, so stop it again. That fails if nothing is
        // left to stop.
        const isAgreed = await request.answer
        return !isAgreed || !findRequest(film) || (await endLateStreams(kinds)) || isEnded
    })
}

/** Time in ms during which a video that the server didn't stop can still open. */
const LATE_OPENING = 30_000

/** Returns a function that cancels a video for the user. Another device's video stays if the server doesn't stop it. */
export function useEndComingFilm() {
    const store = useStore()
    const withdrawFilm = useWithdrawFilm()

    return useLatestCallback(async (film: ComingFilm): Promise<void> => {
        const { origin, askedBy } = film
        store.set(streamRecordsAtom, { type: "refused", origin })
        const isWithdrawn = await withdrawFilm(film)
        if (!isWithdrawn && !askedBy) return
        if (!isWithdrawn) await new Promise((resolve) => setTimeout(resolve, LATE_OPENING))
        store.set(streamRecordsAtom, { type: "over", origin })
    })
}

/**
 * Returns a callback to run when the user closes a player, before it closes. Don't run it when the server closes a
 * player, which it also does to open the next video.
 */
export function useEndWithPlayer(): () => void {
    const store = useStore()
    const endComingFilm = useEndComingFilm()

    return useLatestCallback(() => {
        const film = store.get(ownComingFilmAtom)
        const isWaiting = !!store.get(serverPlayerAtom)?.isWaiting
        if (film && endsWithPlayer(film, isWaiting)) void endComingFilm(film)
        if (isWaiting) store.set(streamRecordsAtom, { type: "player-closed" })
    })
}
