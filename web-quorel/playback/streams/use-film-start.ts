import { useStore } from "jotai"
import { useContext } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { FilmAskerContext } from "./film-asker"
import { noteFilmWanted } from "./film-attendance"
import { findRequest, requestFilm } from "./film-requests"
import { awaitTurn, holdUpFilms } from "./film-turn"
import { rememberedStreamAtom } from "./remembered-stream"
import { type ComingFilm, type FilmKind, getRequestedStreams, type StreamOrigin } from "./stream-records"
import { ownComingFilmAtom, streamRecordsAtom } from "./stream-state"
import { useEndStreams, useWithdrawFilm } from "./use-end-streams"

type FilmFacts = Pick<ComingFilm, "names" | "opensInOtherPlayer" | "askedBy">

/**
 * Returns a function that requests a video from the server once this page's previous one is out of the way: a stream of
 * another kind must be stopped, and a file, which can't be stopped, must have opened. If several videos wait, only the
 * last one is requested.
 */
export function useFilmStart() {
    const store = useStore()
    const askedBy = useContext(FilmAskerContext)
    const withdrawFilm = useWithdrawFilm()

    return useLatestCallback(
        async (kind: FilmKind, ask: () => Promise<unknown>, film: FilmFacts = {}): Promise<void> => {
            const origin: StreamOrigin = {}
            noteFilmWanted()
            const before = store.get(ownComingFilmAtom)
            store.set(streamRecordsAtom, { type: "start", kind, origin, askedBy, ...film })
            // The server itself replaces a stream of the same kind.
            store.set(rememberedStreamAtom, (stream) =>
                stream && stream.kind !== kind ? { ...stream, isReplaced: true } : undefined,
            )
            if (before && before.kind !== kind) void withdrawFilm(before)
            await awaitTurn()
            if (store.get(streamRecordsAtom).coming?.origin !== origin) return

            store.set(streamRecordsAtom, { type: "asked" })
            const answer = requestFilm(kind, origin, ask)
            if (kind === "file") holdUpFilms(answer)
            void answer.then((isAgreed) =>
                store.set(streamRecordsAtom, { type: isAgreed ? "answered" : "over", origin }),
            )
        },
    )
}

/**
 * Returns a function that stops a stream and requests it again, unless the user has requested another video by then.
 */
export function useRepeatFilmStart() {
    const store = useStore()
    const startFilm = useFilmStart()
    const endStreams = useEndStreams({ isQuiet: true })

    return useLatestCallback(async (film: ComingFilm): Promise<void> => {
        const { origin, kind, askedBy, names, opensInOtherPlayer } = film
        const ask = findRequest(film)?.ask
        if (!ask || !kind || !askedBy) return
        const facts = { askedBy, names, opensInOtherPlayer }
        // Reset the phase to "waiting", so that the server's "stopped" event doesn't end the new request.
        store.set(streamRecordsAtom, { type: "start", kind, origin, ...facts })
        await endStreams(getRequestedStreams(film))
        if (store.get(streamRecordsAtom).coming?.origin === origin) await startFilm(kind, ask, facts)
    })
}
