import { useStore } from "jotai"
import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    recognizeStream,
    rememberedStreamAtom,
    storeStreamForReload,
    takeStoredStream,
    toRememberedStream,
} from "../remembered-stream"
import { getRequestedStreams, type ServerStreamEvent } from "../stream-records"
import { ownPendingVideoAtom, streamRecordsAtom } from "../stream-state"
import { useEndStreams } from "../use-end-streams"

/**
 * Remembers this page's pending stream across a reload. Returns a callback that looks for the stream in a server event
 * and, if found, records it as requested by this page. Call it before processing the event.
 */
export function useRememberedStream() {
    const store = useStore()
    const endStreams = useEndStreams()

    useEffect(() => {
        const stream = takeStoredStream()
        if (stream) store.set(rememberedStreamAtom, stream)
        const storeStream = () => {
            const video = store.get(ownPendingVideoAtom)
            const [kind] = video ? getRequestedStreams(video) : []
            storeStreamForReload(video && kind ? toRememberedStream(kind, video) : store.get(rememberedStreamAtom))
        }
        window.addEventListener("pagehide", storeStream)
        return () => window.removeEventListener("pagehide", storeStream)
    }, [store])

    return useLatestCallback(async (event: ServerStreamEvent): Promise<void> => {
        const stream = store.get(rememberedStreamAtom)
        const isFound = stream && recognizeStream(stream, event)
        if (isFound === undefined) return
        store.set(rememberedStreamAtom, undefined)
        if (!isFound) return
        const { kind, names, isReplaced } = stream
        // Another video was requested after the reload and hasn't opened yet, so stop the old stream without recording
        // it.
        if (store.get(ownPendingVideoAtom)) return void endStreams([kind])
        store.set(streamRecordsAtom, { type: "recognized", kind, names })
        const video = store.get(ownPendingVideoAtom)
        if (isReplaced && video && (await endStreams([kind]))) {
            store.set(streamRecordsAtom, { type: "over", identity: video.identity })
        }
    })
}
