import { atom, useSetAtom } from "jotai"
import { useCallback, useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { MpvCoreCommand } from "@/core/records/mpv-core-messages"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useServerStatus } from "@/core/state/server-status"
import { EventQueue } from "@/player/host/event-queue"
import { dialogSlot } from "@/ui/layout/place"

const log = createLogger("MPV CORE")

const neededAtom = atom(false)

const MpvCorePlayer = dialogSlot<{ inbox: EventQueue<MpvCoreCommand> }>(neededAtom, () =>
    import("./mpv-core-player").then((module) => module.MpvCorePlayer),
)

/**
 * Receives the server's commands for the native player on every page. The player's code loads when the server first
 * opens a stream.
 */
export function MpvCore() {
    const [inbox] = useState(() => new EventQueue<MpvCoreCommand>())
    const setNeeded = useSetAtom(neededAtom)
    useEngineLogging()

    useWebsocketMessageListener({
        type: "mpvcore",
        onMessage: useCallback(
            (command: MpvCoreCommand | null | undefined) => {
                if (!command) return
                inbox.put(command)
                if (command.type === "open-and-await" || command.type === "watch") setNeeded(true)
            },
            [inbox, setNeeded],
        ),
    })
    return <MpvCorePlayer inbox={inbox} />
}

/** Turns the engine's logs on or off, as selected in the settings. */
function useEngineLogging(): void {
    const isWanted = useServerStatus()?.settings?.mediaPlayer?.mpvVortaLogging ?? false
    useEffect(() => {
        window.desktopBridge?.mpvCore
            ?.setLoggingEnabled(isWanted)
            .catch((error: unknown) => log.error("Failed to turn the native player's logs on or off", error))
    }, [isWanted])
}
