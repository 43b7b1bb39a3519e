import { useStore } from "jotai"
import { useContext } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { FilmAskerContext } from "./film-asker"
import { noteFilmWanted } from "./film-attendance"
import { rememberedStreamAtom } from "./remembered-stream"
import { type ComingFilm, type FilmKind, getRequestedStreams, type StreamOrigin } from "./stream-records"
import { ownComingFilmAtom, streamRecordsAtom } from "./stream-state"
import { useEndStreams } from "./use-end-streams"

/** What must be over before the next film is asked for. */
let obstacle: Promise<unknown> = Promise.resolve()

/**
 * An obstacle that stays is passed by after that time. A disk that wakes up takes about ten seconds, and the film that
 * was chosen last must open last.
 */
const LONGEST_WAIT = 20_000

const waitAtMost = (wait: Promise<unknown>) =>
    Promise.race([wait, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))])

type FilmFacts = Pick<ComingFilm, "names" | "canLeave" | "askedBy">

const requests = new WeakMap<StreamOrigin, () => Promise<unknown>>()

/**
 * Asks the server for a film, once the page's film before is out of its way: a stream of another kind is stopped, and a
 * file, which can't be, has to be open. Of several that wait, only the last is asked for. By its names, a stream is
 * known again after a reload.
 */
export function useFilmStart() {
    const store = useStore()
    const askedBy = useContext(FilmAskerContext)
    const endStreams = useEndStreams()

    return useLatestCallback(
        async (kind: FilmKind, ask: () => Promise<unknown>, film: FilmFacts = {}): Promise<void> => {
            const origin: StreamOrigin = {}
            requests.set(origin, ask)
            noteFilmWanted()
            const before = store.get(ownComingFilmAtom)
            store.set(streamRecordsAtom, { type: "start", kind, origin, askedBy, ...film })
            // Of its own kind, the server replaces it.
            store.set(rememberedStreamAtom, (stream) =>
                stream && stream.kind !== kind ? { ...stream, isReplaced: true } : undefined,
            )
            const others = before ? getRequestedStreams(before).filter((other) => other !== kind) : []
            obstacle = Promise.all([obstacle, waitAtMost(endStreams(others))])
            await obstacle
            if (store.get(streamRecordsAtom).coming?.origin !== origin) return

            store.set(streamRecordsAtom, { type: "asked" })
            const end = () => store.set(streamRecordsAtom, { type: "over", origin })
            const answer = ask().then(() => store.set(streamRecordsAtom, { type: "answered", origin }), end)
            if (kind === "file") obstacle = waitAtMost(answer)
        },
    )
}

/** Stops a stream, and asks for it anew unless the user wants something else by then. */
export function useRepeatFilmStart() {
    const store = useStore()
    const startFilm = useFilmStart()
    const endStreams = useEndStreams()

    return useLatestCallback(async (film: ComingFilm): Promise<void> => {
        const { origin, kind, askedBy, names, canLeave } = film
        const ask = requests.get(origin)
        if (!ask || !kind || !askedBy) return
        const facts = { askedBy, names, canLeave }
        // That the server stops it says nothing of what is asked for next.
        store.set(streamRecordsAtom, { type: "start", kind, origin, ...facts })
        await endStreams(getRequestedStreams(film))
        if (store.get(streamRecordsAtom).coming?.origin === origin) await startFilm(kind, ask, facts)
    })
}
