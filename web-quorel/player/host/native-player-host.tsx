/*
 * Connects the websocket to a player that is imported on demand. The listener puts each event into
 * a queue and then sets an atom for the dialog slot, which gets the same queue as a prop, so the
 * player can read what arrived before its code did.
 */
import { atom, useSetAtom } from "jotai"
import { useCallback, useState } from "react"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { dialogSlot } from "@/ui/layout/place"
import { EventQueue } from "./event-queue"

const neededAtom = atom(false)

const NativePlayer = dialogSlot<{ inbox: EventQueue<NativePlayerEvent> }>(neededAtom, () =>
    import("./native-player").then((module) => module.NativePlayer),
)

/**
 * Receives the server's "native-player" events, which are for VideoCore. Loads the player's code when the first event
 * arrives.
 */
export function NativePlayerHost() {
    // The state initializer keeps one queue for the component's lifetime. A new queue on each
    // render would lose the events already put into the former one.
    const [inbox] = useState(() => new EventQueue<NativePlayerEvent>())
    const setNeeded = useSetAtom(neededAtom)

    useWebsocketMessageListener({
        type: "native-player",
        onMessage: useCallback(
            (event: NativePlayerEvent | null | undefined) => {
                // An empty message neither enters the queue nor causes the player to load.
                if (!event) return
                inbox.put(event)
                setNeeded(true)
            },
            [inbox, setNeeded],
        ),
    })
    return <NativePlayer inbox={inbox} />
}
