import { useStore } from "jotai"
import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { isAbout, leaveStream, rememberedStreamAtom, rememberStream, takeLeftStream } from "../remembered-stream"
import { getRequestedStreams, type ServerStreamEvent } from "../stream-records"
import { ownComingFilmAtom, streamRecordsAtom } from "../stream-state"
import { useEndStreams } from "../use-end-streams"

/**
 * Keeps the stream that is on its way for the next page of this tab. Answers what to call with each event before it is
 * followed: the first one that names the stream makes it this page's, or ends it, if the user has chosen another film.
 */
export function useRememberedStream() {
    const store = useStore()
    const endStreams = useEndStreams()

    useEffect(() => {
        const stream = takeLeftStream()
        if (stream) store.set(rememberedStreamAtom, stream)
        const leave = () => {
            const film = store.get(ownComingFilmAtom)
            const [kind] = film ? getRequestedStreams(film) : []
            leaveStream(film && kind ? rememberStream(kind, film) : store.get(rememberedStreamAtom))
        }
        window.addEventListener("pagehide", leave)
        return () => window.removeEventListener("pagehide", leave)
    }, [store])

    return useLatestCallback(async (event: ServerStreamEvent): Promise<void> => {
        const stream = store.get(rememberedStreamAtom)
        const isFound = stream && isAbout(stream, event)
        if (isFound === undefined) return
        store.set(rememberedStreamAtom, undefined)
        if (!isFound) return
        const { kind, names, isReplaced } = stream
        // The film that was chosen instead is still on its way.
        if (store.get(ownComingFilmAtom)) return void endStreams([kind])
        store.set(streamRecordsAtom, { type: "recognised", kind, names })
        const film = store.get(ownComingFilmAtom)
        if (isReplaced && film && (await endStreams([kind]))) {
            store.set(streamRecordsAtom, { type: "over", origin: film.origin })
        }
    })
}
