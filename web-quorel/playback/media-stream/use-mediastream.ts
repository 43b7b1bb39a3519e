import { useAtomValue } from "jotai"
import { useEffect, useMemo, useState } from "react"
import {
    useGetMediastreamSettings,
    useMediastreamShutdownTranscodeStream,
    useRequestMediastreamMediaContainer,
} from "@/core/api/mediastream"
import { getServerBaseUrl } from "@/core/api/server-address"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { generateUuidV4 } from "@/core/browser/uuid"
import type { MediastreamStreamType } from "@/core/records/mediastream-container"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { isCodecSupported } from "./codec-support"
import { decideStream } from "./stream-decision"
import { listStreamTracks } from "./stream-tracks"
import { useMediaTokens } from "./use-media-tokens"

const log = createLogger("MEDIASTREAM")

const FAILED = "Playback error triggered. Please try again or switch stream type."
const NOT_SUPPORTED = "Codec not supported for direct play"

/** Returns the stream of a library file: the original file or a transcoded version, as `decideStream` chooses. */
export function useMediastream(filePath: string | undefined) {
    const [streamType, setStreamType] = useState<MediastreamStreamType>("transcode")
    const settingsRequest = useGetMediastreamSettings()
    const { data: settings, isFetching: areSettingsLoading } = settingsRequest
    const ownId = useState(generateUuidV4)[0]
    const clientId = useAtomValue(clientIdAtom) || ownId
    const request = useRequestMediastreamMediaContainer(
        { path: filePath, streamType, clientId },
        { enabled: !!settings && !areSettingsLoading },
    )
    const { data: container, isFetching, isError, refetch, dataUpdatedAt } = request
    const signed = useMediaTokens(dataUpdatedAt)
    const tokens = signed?.answeredAt === dataUpdatedAt ? signed.tokens : undefined
    const { mutate: shutDownTranscoding } = useMediastreamShutdownTranscodeStream()
    /**
     * Null unless the stream has ended. `error` is the message to show, if any. Reset when another file is selected or
     * the stream has been requested again.
     */
    const [ending, setEnding] = useResettingState<{ error?: string } | null>(`${filePath} ${signed?.answeredAt}`, null)

    const reconnects = useReconnectCount()
    const [reconnectsBefore] = useResettingState(`${filePath} ${dataUpdatedAt}`, reconnects)

    // After a reconnect, request the stream again if its playback failed, but not if the server gave a reason for
    // ending it. Failed requests are repeated automatically.
    useUpdateEffect(() => {
        if (ending?.error === FAILED && !isError) void refetch()
    }, [reconnects])

    const decision = useMemo(() => {
        if (!container || !settings || isFetching) return null
        const isSupported = isCodecSupported(container.mediaInfo?.mimeCodec)
        log.info("Media container changed", container.streamType, "Is codec supported?", isSupported)
        return decideStream(container, isSupported, settings)
    }, [container, settings, isFetching])

    useEffect(() => {
        if (decision?.type === "switch") setStreamType(decision.to)
        if (decision?.type === "refuse") toast.warning(NOT_SUPPORTED)
    }, [decision])

    useWebsocketMessageListener({
        type: "mediastream-shutdown-stream",
        onMessage: useLatestCallback((reason) => {
            log.warning("Shutdown stream event received", reason)
            if (reason) toast.error(reason)
            setEnding({ error: reason || FAILED })
        }),
    })

    const stream = useMemo(() => {
        if (decision?.type !== "play" || !container?.streamUrl || !tokens) return null
        const isDirect = container.streamType === "direct"
        return {
            url: getServerBaseUrl() + container.streamUrl + (isDirect ? tokens.direct : tokens.transcode),
            streamType: isDirect ? ("native" as const) : ("hls" as const),
            ...listStreamTracks(container.mediaInfo ?? {}, tokens),
        }
    }, [decision, container, tokens])

    return {
        settings,
        container,
        streamType,
        setStreamType,
        stream: ending ? null : stream,
        error:
            isError || settingsRequest.isLoadingError
                ? "Could not load media container."
                : decision?.type === "refuse"
                  ? NOT_SUPPORTED
                  : (ending?.error ?? null),
        isRetrying: isFetching || areSettingsLoading || !tokens,
        // If the settings haven't loaded, load them first. The stream is then requested automatically.
        retry: () => void (settings ? refetch() : settingsRequest.refetch()),
        end: useLatestCallback(() => setEnding({})),
        fail: useLatestCallback((reason: unknown) => {
            log.error("Fatal error", reason)
            // After a reconnect, request the stream again, because the server may have restarted and lost it.
            if (reconnects !== reconnectsBefore) return void refetch()
            if (container?.streamType === "transcode") shutDownTranscoding()
            setEnding({ error: FAILED })
            toast.error("Playback error occurred")
        }),
    }
}

export type Mediastream = ReturnType<typeof useMediastream>
