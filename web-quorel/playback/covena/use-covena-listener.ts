import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { invalidate } from "@/core/api/success-steps"
import type { CovenaStatus } from "@/core/records/covena"
import type { VideoCoreCommand } from "@/core/records/video-core-messages"
import { clientIdAtom, websocketConnectedAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useOnlineStreamWatchParty } from "../online/use-online-stream-watch-party"
import { useDevicePlaybackSettings } from "../start/device-playback-settings"
import { covenaModalOpenAtom, covenaStatusAtom } from "./covena-state"

const refetchLibrary = invalidate("ANIME_COLLECTION", "GetLibraryCollection")

/** Keeps the Covena status up to date, and returns a function that requests it again. */
export function useCovenaListener(): () => void {
    const { sendMessage } = useWebsocketSender()
    const { electronPlaybackMethod } = useDevicePlaybackSettings()
    const clientId = useAtomValue(clientIdAtom) ?? ""
    const [isModalOpen, setModalOpen] = useAtom(covenaModalOpenAtom)
    const isConnected = useAtomValue(websocketConnectedAtom)
    const setStatus = useSetAtom(covenaStatusAtom)
    const { startOnlineStreamWatchParty } = useOnlineStreamWatchParty()

    const requestStatus = useLatestCallback(() => {
        const useQuorelPlayer = electronPlaybackMethod === "nativePlayer"
        sendMessage({ type: "covena-status-requested", payload: { useQuorelPlayer, clientId } })
    })
    const onHostLinkChange = useLatestCallback(() => {
        requestStatus()
        // The library contains the host's anime only while the server is connected to the host.
        void refetchLibrary(undefined, undefined)
    })

    // biome-ignore lint/correctness/useExhaustiveDependencies: also request the status when any of these changes
    useEffect(requestStatus, [requestStatus, electronPlaybackMethod, isModalOpen, isConnected])

    useWebsocketMessageListener({
        type: "covena-status",
        onMessage: useLatestCallback((status: CovenaStatus | null | undefined) => setStatus(status ?? null)),
    })
    useWebsocketMessageListener({ type: "covena-host-connected", onMessage: onHostLinkChange })
    useWebsocketMessageListener({ type: "covena-host-disconnected", onMessage: onHostLinkChange })
    useWebsocketMessageListener({ type: "covena-host-started", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-host-stopped", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-peer-connected", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-peer-disconnected", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-room-closed", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-room-reconnected", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-watch-party-state", onMessage: requestStatus })
    useWebsocketMessageListener({ type: "covena-error", onMessage: requestStatus })
    useWebsocketMessageListener({
        type: "videocore",
        onMessage: useLatestCallback((command: VideoCoreCommand | null | undefined) => {
            if (command?.type !== "start-onlinestream-watch-party" || !command.payload) return
            // Close the dialog, because it would cover the video.
            setModalOpen(false)
            startOnlineStreamWatchParty(command.payload)
        }),
    })

    return requestStatus
}
