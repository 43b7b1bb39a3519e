import { atom, useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { isHeardOf, type ServerStreamEvent } from "../stream-records"
import { serverPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useRememberedStream } from "./use-remembered-stream"

/** A film that is there sooner is not announced. */
const ANNOUNCEMENT_DELAY = 500

/** Keeps what the server says of streams, for all who show it. */
export function StreamStateListener(): null {
    const recognise = useRememberedStream()
    useServerEvents("torrentstream-state", recognise)
    useServerEvents("debrid-stream-state", recognise)
    useServerEvents("stream-auto-select-status", recognise)
    useDebridToasts()
    useAnnouncement()
    useNewFilm()
    return null
}

function useServerEvents(type: ServerStreamEvent["type"], prepare: (event: ServerStreamEvent) => void): void {
    const follow = useSetAtom(streamRecordsAtom)
    const onMessage = useLatestCallback((payload: unknown) => {
        if (!payload) return
        const event = { type, payload } as ServerStreamEvent
        prepare(event)
        follow(event)
    })
    useWebsocketMessageListener({ type, onMessage })
}

function useDebridToasts(): void {
    const onMessage = useLatestCallback((state: DebridStreamState | null | undefined) => {
        if (state?.status === "failed") toast.error(state.message)
        if (state?.status === "ready" && state.message) toast.info("Sending stream to player...", { duration: 1 })
    })
    useWebsocketMessageListener({ type: "debrid-stream-state", onMessage })
}

const isSilentAtom = atom((get) => {
    const { coming } = get(streamRecordsAtom)
    return !!coming && !isHeardOf(coming)
})

function useAnnouncement(): void {
    const follow = useSetAtom(streamRecordsAtom)
    const isSilent = useAtomValue(isSilentAtom)
    useEffect(() => {
        if (!isSilent) return
        const timer = setTimeout(() => follow({ type: "silence" }), ANNOUNCEMENT_DELAY)
        return () => clearTimeout(timer)
    }, [follow, isSilent])
}

const filmIdAtom = atom((get) => get(serverPlayerAtom)?.filmId)

function useNewFilm(): void {
    const store = useStore()
    const filmId = useAtomValue(filmIdAtom)
    useEffect(() => {
        const from = store.get(serverPlayerAtom)?.filmFrom
        if (filmId && from) store.set(streamRecordsAtom, { type: "film", from })
    }, [store, filmId])
}
