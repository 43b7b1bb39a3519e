import { atom, useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { place } from "@/ui/layout/place"
import { type ComingFilm, hasMissedTorrent, isSilent, type ServerStreamEvent } from "../stream-records"
import { isPlayerStrandedAtom, serverPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useRememberedStream } from "./use-remembered-stream"

/** A film that is there sooner is not announced. */
const ANNOUNCEMENT_DELAY = 500

/** A search, a download or a disk can be silent for minutes. */
const LONGEST_SILENCE = 5 * 60_000
/** What has become of a film during an outage may never be told. */
const LONGEST_SILENCE_AFTER_OUTAGE = 30_000
/** What failed may have been the film before, and the next one comes. */
const STRANDED_TIME = 3000

const MissedTorrent = place(() => import("./missed-torrent").then((module) => module.MissedTorrent))

/** Keeps what the server says of streams, for all who show it. */
export function StreamStateListener() {
    const recognise = useRememberedStream()
    useServerEvents("torrentstream-state", recognise)
    useServerEvents("debrid-stream-state", recognise)
    useServerEvents("stream-auto-select-status", recognise)
    useDebridToasts()
    useWaiting()
    useStrandedPlayer()
    useOutages()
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

/** When the connection is back, what was asked for meanwhile may have come unheard, too. */
function useOutages(): void {
    const store = useStore()
    useEffect(() => {
        const loseTrack = () => store.set(streamRecordsAtom, { type: "connection-lost" })
        return store.sub(websocketConnectedAtom, loseTrack)
    }, [store])
}

function useDebridToasts(): void {
    const onMessage = useLatestCallback((state: DebridStreamState | null | undefined) => {
        if (state?.status === "failed") toast.error(state.message)
        if (state?.status === "ready" && state.message) toast.info("Sending stream to player...", { duration: 1 })
    })
    useWebsocketMessageListener({ type: "debrid-stream-state", onMessage })
}

/**
 * Follows what no event tells: a film that takes its time is announced, and one that never comes is forgotten. While a
 * player waits for it, only the user and the server know when that is enough, unless its end may have been missed.
 */
function useWaiting(): void {
    const follow = useSetAtom(streamRecordsAtom)
    const { coming } = useAtomValue(streamRecordsAtom)
    const isConnected = useAtomValue(websocketConnectedAtom)
    const isPlayerWaiting = useAtomValue(isPlayerWaitingAtom)
    const letGo = useLetGoOfFilm()
    useEffect(() => {
        if (!coming || coming.phase === "waiting" || coming.phase === "refused" || !isConnected) return
        const isMissed = coming.phase === "missed"
        if (isPlayerWaiting && !isMissed) return
        const timer = setTimeout(() => letGo(coming), isMissed ? LONGEST_SILENCE_AFTER_OUTAGE : LONGEST_SILENCE)
        return () => clearTimeout(timer)
    }, [letGo, coming, isConnected, isPlayerWaiting])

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
    return useLatestCallback(({ origin }: ComingFilm) => {
        if (store.get(isPlayerWaitingAtom)) store.get(endNativePlaybackAtom)?.end()
        store.set(streamRecordsAtom, { type: "over", origin })
    })
}

/** Closes the player that was open for a stream before, once the one that took its place has failed. */
function useStrandedPlayer(): void {
    const store = useStore()
    const isStranded = useAtomValue(isPlayerStrandedAtom)
    useEffect(() => {
        if (!isStranded) return
        const timer = setTimeout(() => store.get(endNativePlaybackAtom)?.end(), STRANDED_TIME)
        return () => clearTimeout(timer)
    }, [store, isStranded])
}

const isPlayerWaitingAtom = atom((get) => !!get(serverPlayerAtom)?.isWaiting)

const hasMissedTorrentAtom = atom((get) => hasMissedTorrent(get(streamRecordsAtom)))
