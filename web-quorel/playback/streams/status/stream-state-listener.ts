import { useAtomValue, useStore } from "jotai"
import { useEffect, useRef } from "react"
import { toast } from "@/core/browser/toast"
import type { DebridStreamState } from "@/core/records/debrid"
import type {
    StreamAutoSelectStatus,
    TorrentstreamLoadingData,
    TorrentstreamStateMessage,
} from "@/core/records/torrent-stream"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    debridStreamStateAtom,
    isServerPlayerOpenAtom,
    streamAutoSelectStatusAtom,
    streamStartedPlayingAtom,
    torrentBeingLoadedAtom,
    torrentstreamLoadedAtom,
    torrentstreamLoadingStateAtom,
    torrentstreamStatusAtom,
} from "../stream-state"

/** A stream that is there sooner is not announced. */
const ANNOUNCEMENT_DELAY = 500

/** Keeps what the server says of streams, for all who show it. */
export function StreamStateListener(): null {
    useTorrentstreamListener()
    useDebridStreamListener()
    useAutoSelectListener()
    return null
}

function useTorrentstreamListener(): void {
    const store = useStore()
    const announcement = useRef<ReturnType<typeof setTimeout>>(undefined)
    useEffect(() => () => clearTimeout(announcement.current), [])

    const setLoading = ({ state, torrentBeingLoaded }: TorrentstreamLoadingData) => {
        store.set(torrentstreamLoadingStateAtom, state)
        store.set(torrentBeingLoadedAtom, torrentBeingLoaded)
        store.set(streamStartedPlayingAtom, false)
    }
    const announce = () => {
        setLoading({ state: "SEARCHING_TORRENTS" })
        store.set(torrentstreamStatusAtom, undefined)
    }

    const onMessage = useLatestCallback((message: TorrentstreamStateMessage | null | undefined) => {
        if (!message) return
        clearTimeout(announcement.current)
        switch (message.state) {
            case "loading":
                if (message.data) return setLoading(message.data)
                store.set(streamAutoSelectStatusAtom, undefined)
                announcement.current = setTimeout(announce, ANNOUNCEMENT_DELAY)
                return
            case "loaded":
                setLoading({ state: "SENDING_STREAM_TO_MEDIA_PLAYER" })
                return store.set(torrentstreamLoadedAtom, true)
            case "started-playing":
                store.set(torrentstreamLoadingStateAtom, undefined)
                store.set(torrentstreamLoadedAtom, true)
                return store.set(streamStartedPlayingAtom, true)
            case "status":
                store.set(torrentstreamLoadedAtom, true)
                return store.set(torrentstreamStatusAtom, message.data)
            case "stopped":
                store.set(torrentstreamLoadedAtom, false)
                setLoading({})
                return store.set(torrentstreamStatusAtom, undefined)
            case "loading-failed":
                setLoading({})
                return store.set(torrentstreamStatusAtom, undefined)
        }
    })
    useWebsocketMessageListener({ type: "torrentstream-state", onMessage })
}

function useDebridStreamListener(): void {
    const store = useStore()
    const isPlayerOpen = useAtomValue(isServerPlayerOpenAtom)

    useEffect(() => {
        if (isPlayerOpen) store.set(debridStreamStateAtom, undefined)
    }, [store, isPlayerOpen])

    const onMessage = useLatestCallback((state: DebridStreamState | null | undefined) => {
        switch (state?.status) {
            case "downloading":
                store.set(streamStartedPlayingAtom, false)
                return store.set(debridStreamStateAtom, state)
            case "failed":
                toast.error(state.message)
                break
            case "ready":
                if (state.message) toast.info("Sending stream to player...", { duration: 1 })
                break
            case "started":
                break
            default:
                return
        }
        store.set(debridStreamStateAtom, undefined)
        store.set(streamAutoSelectStatusAtom, undefined)
    })
    useWebsocketMessageListener({ type: "debrid-stream-state", onMessage })
}

function useAutoSelectListener(): void {
    const store = useStore()
    const onMessage = useLatestCallback((status: StreamAutoSelectStatus | null | undefined) => {
        if (!status) return
        store.set(streamAutoSelectStatusAtom, status)
        if (status.active) store.set(streamStartedPlayingAtom, false)
    })
    useWebsocketMessageListener({ type: "stream-auto-select-status", onMessage })
}
