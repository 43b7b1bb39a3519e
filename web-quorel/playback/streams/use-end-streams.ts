import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { findRequest } from "./film-requests"
import { holdUpFilms } from "./film-turn"
import type { StreamKind } from "./stream-kinds"
import { type ComingFilm, endsWithPlayer, getRequestedStreams } from "./stream-records"
import { ownComingFilmAtom, serverPlayerAtom, streamRecordsAtom } from "./stream-state"

/** Has the server end its streams of some kinds. Answers whether it did, at least with one. */
export function useEndStreams(options?: { isQuiet: boolean }) {
    const { mutateAsync: stopTorrent } = useTorrentstreamStopStream(options)
    const { mutateAsync: cancelDebrid } = useDebridCancelStream(options)

    return useLatestCallback(async (kinds: StreamKind[]): Promise<boolean> => {
        if (kinds.length === 0) return false
        const stops = kinds.map((kind) =>
            kind === "torrent" ? stopTorrent() : cancelDebrid({ options: { removeTorrent: true } }),
        )
        const results = Promise.allSettled(stops)
        // The requests name no stream: one that is asked for meanwhile would end, too.
        holdUpFilms(results)
        return (await results).some(({ status }) => status === "fulfilled")
    })
}

/** Has the server end what it prepares for a film. Answers whether nothing comes of it any more. */
export function useWithdrawFilm() {
    const endStreams = useEndStreams()
    const endLateStreams = useEndStreams({ isQuiet: true })

    return useLatestCallback(async (film: ComingFilm): Promise<boolean> => {
        const kinds = getRequestedStreams(film)
        const isEnded = await endStreams(kinds)
        const request = findRequest(film)
        if (!request || request.isAnswered) return isEnded
        // The server may have begun with it only after it was told to stop, or has nothing left to stop.
        const isAgreed = await request.answer
        return !isAgreed || !findRequest(film) || (await endLateStreams(kinds)) || isEnded
    })
}

/** How long a film that the server doesn't stop can still open. */
const LATE_OPENING = 30_000

/** For a film that the user doesn't want any more. Another device's goes on if the server doesn't stop it. */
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

/** To be called when the user closes a player, before it is closed: the server also closes players, to open the next film. */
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
