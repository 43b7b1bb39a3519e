import { atom, useSetAtom } from "jotai"
import { useState } from "react"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { dialogPlace } from "@/ui/layout/place"
import { EventInbox } from "./event-inbox"
import { useRoomForFilm } from "./use-room-for-film"

const neededAtom = atom(false)

const NativePlayer = dialogPlace<{ inbox: EventInbox<NativePlayerEvent> }>(neededAtom, () =>
    import("./native-player").then((module) => module.NativePlayer),
)

/** Waits on every page for the server to open a stream. Only then the player's code loads. */
export function NativePlayerHost() {
    const [inbox] = useState(() => new EventInbox<NativePlayerEvent>())
    const setNeeded = useSetAtom(neededAtom)
    const makeRoom = useRoomForFilm()

    useWebsocketMessageListener({
        type: "native-player",
        onMessage: useLatestCallback((event: NativePlayerEvent | null | undefined) => {
            if (!event) return
            if (event.type === "watch" && makeRoom(event.payload)) inbox.hold()
            inbox.put(event)
            setNeeded(true)
        }),
    })
    return <NativePlayer inbox={inbox} />
}
