import { useStore } from "jotai"
import { useEffect, useRef, useState } from "react"
import type { NativePlayerEvent, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { useLeavePagePlayer } from "@/playback/start/use-leave-page-player"
import { isExpected } from "@/playback/streams/stream-records"
import { isPlayerRefusedAtom, streamRecordsAtom } from "@/playback/streams/stream-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useEventSender } from "../protocol/use-event-sender"
import { NATIVE_PLAYER_ID } from "../state/native-player-state"
import { EventInbox } from "./event-inbox"

/**
 * The server's events while its player is to be seen. A page's own player leaves for a film that the server opens by
 * itself. One that this page had asked for before, or that the server tells of once more, doesn't take the place of what
 * the user has chosen since: it ends here, as does one whose player the user has closed while it waited.
 */
export function useShownEvents(inbox: EventInbox<NativePlayerEvent>): EventInbox<NativePlayerEvent> {
    const store = useStore()
    const send = useEventSender()
    const leavePagePlayer = useLeavePagePlayer()
    const lastId = useRef<string | null>(undefined)
    const [shown] = useState(() => new EventInbox<NativePlayerEvent>())

    const makeRoom = ({ id, media, streamType }: NativePlayerPlaybackInfo) => {
        const isKnown = id === lastId.current || isExpected(store.get(streamRecordsAtom), streamType)
        lastId.current = id
        if (isKnown || !media?.id) return
        leavePagePlayer(media.id, "library")
        shown.hold()
    }
    const refuse = ({ id, streamType }: NativePlayerPlaybackInfo) => {
        const clientId = store.get(clientIdAtom) ?? ""
        send("video-terminated", { id: id ?? "", clientId, playerType: "native", playbackType: streamType ?? "" })
    }
    const pass = useLatestCallback((event: NativePlayerEvent) => {
        if (event.type === "watch") {
            if (store.get(isPlayerRefusedAtom)) return refuse(event.payload)
            makeRoom(event.payload)
        }
        if ((store.get(videoCoreActivePlayerIdAtom) ?? NATIVE_PLAYER_ID) === NATIVE_PLAYER_ID) {
            shown.put(event)
        } else if (event.type === "open-and-await") {
            store.set(streamRecordsAtom, { type: "player-opened" })
        } else if (event.type === "abort-open" || event.type === "error") {
            store.set(streamRecordsAtom, { type: "player-failed" })
        } else if (event.type === "watch") {
            store.set(streamRecordsAtom, { type: "film", from: event.payload.streamType })
            refuse(event.payload)
        }
    })
    useEffect(() => inbox.take(pass), [inbox, pass])
    return shown
}
