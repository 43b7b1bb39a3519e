import { atom, useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { endServerStreamAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { place } from "@/ui/layout/place"
import {
    hasMissedTorrent,
    isPreparingWithoutProgress,
    type PendingVideo,
    type ServerStreamEvent,
} from "../stream-records"
import { builtInPlayerAtom, isPlayerStrandedAtom, streamRecordsAtom } from "../stream-state"
import { useRememberedStream } from "./use-remembered-stream"

/** Delay in ms before "Loading..." is shown for a video whose progress the server hasn't reported yet. */
const ANNOUNCEMENT_DELAY = 500

/**
 * Time in ms without server events after which the page stops waiting for a video. Searches, downloads and disks can
 * take minutes.
 */
const LONGEST_SILENCE = 5 * 60_000
/**
 * Like `LONGEST_SILENCE`, but after a connection loss. It's shorter because the video's last event may have been
 * missed.
 */
const LONGEST_SILENCE_AFTER_OUTAGE = 30_000
/**
 * Delay in ms before a waiting player closes because its next stream has failed. The failure may be about the previous
 * stream, so the next one can still open.
 */
const STRANDED_TIME = 3000

const MissedTorrent = place(() => import("./missed-torrent").then((module) => module.MissedTorrent))

/** Keeps `streamRecordsAtom` up to date with the server's events. */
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

/**
 * Updates the records when the connection is lost and when it's restored. The second update covers videos that were
 * requested in the meantime.
 */
function useOutages(): void {
    const store = useStore()
    useEffect(() => {
        const noteConnectionChange = () => store.set(streamRecordsAtom, { type: "connection-lost" })
        return store.sub(websocketConnectedAtom, noteConnectionChange)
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
 * Shows a message for a video that loads slowly, and stops waiting for the video after a time limit. While the built-in
 * player is open for the video, the time limit applies only after a connection loss.
 */
function useWaiting(): void {
    const follow = useSetAtom(streamRecordsAtom)
    const { pending } = useAtomValue(streamRecordsAtom)
    const isConnected = useAtomValue(websocketConnectedAtom)
    const isPlayerWaiting = useAtomValue(isPlayerWaitingAtom)
    const giveUp = useGiveUpVideo()
    useEffect(() => {
        if (!pending || pending.phase === "waiting" || pending.phase === "cancelled" || !isConnected) return
        const isMissed = pending.phase === "missed"
        if (isPlayerWaiting && !isMissed) return
        const timer = setTimeout(() => giveUp(pending), isMissed ? LONGEST_SILENCE_AFTER_OUTAGE : LONGEST_SILENCE)
        return () => clearTimeout(timer)
    }, [giveUp, pending, isConnected, isPlayerWaiting])

    const isNew = !!pending && isPreparingWithoutProgress(pending)
    useEffect(() => {
        if (!isNew) return
        const timer = setTimeout(() => follow({ type: "silence" }), ANNOUNCEMENT_DELAY)
        return () => clearTimeout(timer)
    }, [follow, isNew])
}

/** Returns a function that stops waiting for a video, and closes the built-in player if it's still waiting. */
function useGiveUpVideo() {
    const store = useStore()
    return useLatestCallback(({ identity }: PendingVideo) => {
        if (store.get(isPlayerWaitingAtom)) store.get(endServerStreamAtom)?.end()
        store.set(streamRecordsAtom, { type: "over", identity })
    })
}

/** Closes a player whose stream was replaced by another one that failed. */
function useStrandedPlayer(): void {
    const store = useStore()
    const isStranded = useAtomValue(isPlayerStrandedAtom)
    useEffect(() => {
        if (!isStranded) return
        const timer = setTimeout(() => store.get(endServerStreamAtom)?.end(), STRANDED_TIME)
        return () => clearTimeout(timer)
    }, [store, isStranded])
}

const isPlayerWaitingAtom = atom((get) => !!get(builtInPlayerAtom)?.isWaiting)

const hasMissedTorrentAtom = atom((get) => hasMissedTorrent(get(streamRecordsAtom)))
