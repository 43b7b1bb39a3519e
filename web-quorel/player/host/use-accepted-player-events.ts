import { useStore } from "jotai"
import { useEffect, useState } from "react"
import type { NativePlayerEvent, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useReplacePagePlayer } from "@/playback/start/use-replace-page-player"
import { isPlayerClosedByUserAtom, streamRecordsAtom } from "@/playback/streams/stream-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useEventSender } from "../protocol/use-event-sender"
import { isPagePlayerActiveAtom } from "../state/native-player-state"
import { EventQueue } from "./event-queue"

/**
 * Returns a queue with the "native-player" events that VideoCore should handle. Leaves out events that arrive while a
 * player inside a page is active, except for a video that replaces this player. Also leaves out a video if the user
 * closed VideoCore while the video was loading.
 */
export function useAcceptedPlayerEvents(inbox: EventQueue<NativePlayerEvent>): EventQueue<NativePlayerEvent> {
    const store = useStore()
    const send = useEventSender()
    const makeRoom = useReplacePagePlayer()
    const [shown] = useState(() => new EventQueue<NativePlayerEvent>())

    const refuse = ({ id, streamType }: NativePlayerPlaybackInfo) => {
        const clientId = store.get(clientIdAtom) ?? ""
        send("video-terminated", { id: id ?? "", clientId, playerType: "native", playbackType: streamType ?? "" })
    }
    const pass = useLatestCallback((event: NativePlayerEvent) => {
        if (event.type === "watch") {
            if (store.get(isPlayerClosedByUserAtom)) return refuse(event.payload)
            const { id, media, streamType } = event.payload
            if (makeRoom({ id, mediaId: media?.id, type: streamType })) shown.hold()
        }
        if (!store.get(isPagePlayerActiveAtom)) {
            shown.put(event)
        } else if (event.type === "open-and-await") {
            store.set(streamRecordsAtom, { type: "player-opened" })
        } else if (event.type === "abort-open" || event.type === "error") {
            store.set(streamRecordsAtom, { type: "player-failed" })
        } else if (event.type === "watch") {
            store.set(streamRecordsAtom, { type: "video", from: event.payload.streamType })
            refuse(event.payload)
        }
    })
    useEffect(() => inbox.setConsumer(pass), [inbox, pass])
    return shown
}
