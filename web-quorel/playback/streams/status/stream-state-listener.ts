import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { isSilent, type ServerStreamEvent } from "../stream-records"
import { streamRecordsAtom } from "../stream-state"
import { useRememberedStream } from "./use-remembered-stream"

/** A film that is there sooner is not announced. */
const ANNOUNCEMENT_DELAY = 500

/** A player gets what is ready within seconds, while a search or a download can be silent for minutes. */
const LONGEST_SILENCE = { asked: 5 * 60_000, ready: 30_000, refused: 30_000 }

/** Keeps what the server says of streams, for all who show it. */
export function StreamStateListener(): null {
    const recognise = useRememberedStream()
    useServerEvents("torrentstream-state", recognise)
    useServerEvents("debrid-stream-state", recognise)
    useServerEvents("stream-auto-select-status", recognise)
    useDebridToasts()
    useWaiting()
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

/** Follows what no event tells: a film that takes its time is announced, and one that never comes is forgotten. */
function useWaiting(): void {
    const follow = useSetAtom(streamRecordsAtom)
    const { coming } = useAtomValue(streamRecordsAtom)
    useEffect(() => {
        if (!coming || coming.phase === "waiting") return
        const { origin, phase } = coming
        const timer = setTimeout(() => follow({ type: "over", origin }), LONGEST_SILENCE[phase])
        return () => clearTimeout(timer)
    }, [follow, coming])

    const isNew = !!coming && isSilent(coming)
    useEffect(() => {
        if (!isNew) return
        const timer = setTimeout(() => follow({ type: "silence" }), ANNOUNCEMENT_DELAY)
        return () => clearTimeout(timer)
    }, [follow, isNew])
}
