import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect, useRef, useState } from "react"
import { refetchAfterPlayback } from "@/core/api/after-playback"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import { toast } from "@/core/browser/toast"
import type { NativePlayerEvent, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import { videoCoreMiniPlayerAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import {
    builtInPlayerAtom,
    isPlayerClosedByUserAtom,
    isVideoRequestedFromPageAtom,
    streamRecordsAtom,
} from "@/playback/streams/stream-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { unloadVideo } from "../engine/use-stream-lifecycle"
import { useEventSender } from "../protocol/use-event-sender"
import {
    ENDING_STREAM,
    endServerStreamAtom,
    NATIVE_PLAYER_INITIAL_STATE,
    type NativePlayerState,
    nativePlayerStateAtom,
} from "../state/native-player-state"
import { subtitleManagerAtom } from "../state/player-managers"
import type { EventQueue } from "./event-queue"
import { SubtitleDelivery } from "./subtitle-delivery"

const log = createLogger("NATIVE PLAYER")

/** Time in ms for which a player shows `ENDING_STREAM` before it closes. */
const CLOSING_TIME = 700
/** Time in ms for which the player shows why a stream couldn't be opened, before it starts to close. */
const FAILED_OPEN_TIME = 3000

/** Handles the server's "native-player" events. Returns functions that end the stream and show an error. */
export function useServerPlayback(inbox: EventQueue<NativePlayerEvent>) {
    const player = useStore()
    const send = useEventSender()
    const [subtitles] = useState(() => new SubtitleDelivery(player.get(nativePlayerStateAtom).playbackInfo?.id ?? ""))
    const closingTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

    const update = (change: Partial<NativePlayerState>) =>
        player.set(nativePlayerStateAtom, (state) => ({ ...state, ...change }))

    const closeLater = (delay: number, close: () => void) => {
        clearTimeout(closingTimer.current)
        closingTimer.current = setTimeout(close, delay)
    }

    const end = useLatestCallback(() => {
        const { id, streamType } = player.get(nativePlayerStateAtom).playbackInfo ?? {}
        subtitles.reset("")
        unloadVideo(player.get(videoCoreVideoElementAtom))
        player.set(videoCoreMiniPlayerAtom, true)
        update({ playbackInfo: null, playbackError: null, loadingState: ENDING_STREAM })
        closeLater(CLOSING_TIME, () => update({ active: false }))
        const clientId = player.get(clientIdAtom) ?? ""
        send("video-terminated", { id: id ?? "", clientId, playerType: "native", playbackType: streamType ?? "" })
    })

    const showFailure = useLatestCallback((playbackError: string) => update({ playbackError }))

    const openAndAwait = (loadingState: string) => {
        clearTimeout(closingTimer.current)
        subtitles.reset("")
        const before = player.get(nativePlayerStateAtom)
        // Ignore the size of a closing player: `end` has turned it into a mini-player, not the user.
        const isKept = before.active && before.loadingState !== ENDING_STREAM
        const staysSmall = isKept && player.get(videoCoreMiniPlayerAtom) && !player.get(isVideoRequestedFromPageAtom)
        player.set(streamRecordsAtom, { type: "player-opened" })
        if (player.get(isPlayerClosedByUserAtom)) return end()
        update({ active: true, loadingState, playbackInfo: null, playbackError: null })
        if (!staysSmall) player.set(videoCoreMiniPlayerAtom, false)
    }

    const abortOpen = (reason: string) => {
        player.set(streamRecordsAtom, { type: "player-failed" })
        clearTimeout(closingTimer.current)
        subtitles.reset("")
        if (!reason) {
            player.set(videoCoreMiniPlayerAtom, true)
            update(NATIVE_PLAYER_INITIAL_STATE)
            return
        }
        const loadingState = `An error occurred while loading the stream: ${reason}`
        update({ loadingState, playbackError: reason, playbackInfo: null })
        closeLater(FAILED_OPEN_TIME, end)
    }

    const watch = (playbackInfo: NativePlayerPlaybackInfo) => {
        const wasWaiting = player.get(builtInPlayerAtom)?.isWaiting
        clearTimeout(closingTimer.current)
        // If the server opens the current video again, keep its subtitles.
        if (playbackInfo.id === player.get(nativePlayerStateAtom).playbackInfo?.id) {
            subtitles.restartGenerations()
        } else {
            subtitles.reset(playbackInfo.id ?? "")
            player.set(streamRecordsAtom, { type: "video", from: playbackInfo.streamType })
        }
        update({ active: true, playbackInfo, loadingState: null, playbackError: null })
        // A player that was already waiting for this video keeps its size.
        if (!wasWaiting) player.set(videoCoreMiniPlayerAtom, false)
    }

    const obey = useLatestCallback((event: NativePlayerEvent) => {
        if (event.type !== "subtitle-event") log.info(event.type, redactSecrets(event.payload))
        switch (event.type) {
            case "open-and-await":
                return openAndAwait(event.payload || "Loading...")
            case "abort-open":
                return abortOpen(event.payload ?? "")
            case "watch":
                return watch(event.payload)
            case "subtitle-event":
                return subtitles.receive(event.payload)
            case "error":
                toast.error(`An error occurred while playing the stream. ${event.payload.error}`)
                player.set(streamRecordsAtom, { type: "player-failed" })
                return update({ playbackError: event.payload.error })
        }
    })

    useEffect(() => inbox.setConsumer(obey), [inbox, obey])
    useSubtitleReceiver(subtitles)
    usePublishEnd(end)
    useFreshWatchHistory()
    useEffect(
        () => () => {
            clearTimeout(closingTimer.current)
            subtitles.dropWaiting()
        },
        [subtitles],
    )
    return { end, showFailure }
}

function useSubtitleReceiver(subtitles: SubtitleDelivery): void {
    const manager = useAtomValue(subtitleManagerAtom)
    useEffect(() => subtitles.setReceiver(manager), [subtitles, manager])
}

function usePublishEnd(end: () => void): void {
    const setEnding = useSetAtom(endServerStreamAtom)
    useEffect(() => {
        setEnding({ end })
        return () => setEnding(null)
    }, [end, setEnding])
}

/**
 * Refetches the saved playback positions whenever the player's state changes or the player switches to or from the
 * mini-player. Cards show these positions, and players resume from them.
 */
function useFreshWatchHistory(): void {
    const state = useAtomValue(nativePlayerStateAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    // biome-ignore lint/correctness/useExhaustiveDependencies: refetches on every change
    useEffect(() => {
        refetchAfterPlayback()
    }, [state, isMiniPlayer])
}
