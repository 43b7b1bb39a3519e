import { atom, useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useConnectionLoss } from "@/core/socket/use-connection-loss"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { place } from "@/ui/layout/place"
import { type ComingFilm, hasMissedTorrent, isSilent, type ServerStreamEvent } from "../stream-records"
import { serverPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useRememberedStream } from "./use-remembered-stream"

/** A film that is there sooner is not announced. */
const ANNOUNCEMENT_DELAY = 500

/** A player gets what is ready within seconds, while a search or a download can be silent for minutes. */
const LONGEST_SILENCE = { asked: 5 * 60_000, ready: 30_000, missed: 30_000, refused: 30_000 }

const MissedTorrent = place(() => import("./missed-torrent").then((module) => module.MissedTorrent))

/** Keeps what the server says of streams, for all who show it. */
export function StreamStateListener() {
    const store = useStore()
    const recognise = useRememberedStream()
    useServerEvents("torrentstream-state", recognise)
    useServerEvents("debrid-stream-state", recognise)
    useServerEvents("stream-auto-select-status", recognise)
    useDebridToasts()
    useWaiting()
    useConnectionLoss(useLatestCallback(() => store.set(streamRecordsAtom, { type: "connection-lost" })))
    return useAtomValue(hasMissedTorrentAtom) && <MissedTorrent />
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
    const isConnected = useAtomValue(websocketConnectedAtom)
    const letGo = useLetGoOfFilm()
    useEffect(() => {
        if (!coming || coming.phase === "waiting" || !isConnected) return
        const timer = setTimeout(() => letGo(coming), LONGEST_SILENCE[coming.phase])
        return () => clearTimeout(timer)
    }, [letGo, coming, isConnected])

    const isNew = !!coming && isSilent(coming)
    useEffect(() => {
        if (!isNew) return
        const timer = setTimeout(() => follow({ type: "silence" }), ANNOUNCEMENT_DELAY)
        return () => clearTimeout(timer)
    }, [follow, isNew])
}

/** A player that waits for it waits in vain, too. */
function useLetGoOfFilm() {
    const store = useStore()
    return useLatestCallback(({ origin, hasPlayer }: ComingFilm) => {
        if (hasPlayer && store.get(serverPlayerAtom)?.isWaiting) store.get(endNativePlaybackAtom)?.end()
        store.set(streamRecordsAtom, { type: "over", origin })
    })
}

const hasMissedTorrentAtom = atom((get) => hasMissedTorrent(get(streamRecordsAtom)))
