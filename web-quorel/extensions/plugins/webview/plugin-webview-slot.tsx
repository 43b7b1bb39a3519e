import isEqual from "fast-deep-equal"
import { type ReactNode, type RefObject, useCallback, useEffect, useRef, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { WebviewIframePayload } from "@/core/records/plugin-webview"
import { useIsMainTab } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { place } from "@/ui/layout/place"
import {
    usePluginWebviewCloseListener,
    usePluginWebviewIframeListener,
    usePluginWebviewLoadedEvent,
    usePluginWebviewMountedEvent,
    usePluginWebviewUnmountedEvent,
} from "../events/webview-events"
import { removePluginItems, replacePluginItems } from "../plugin-items"
import { usePluginContentRequest } from "../use-plugin-content-request"
import { createToken, type PluginWebview } from "./plugin-webview"

const log = createLogger("PLUGIN WEBVIEWS")

/** Loaded only when needed, because every page has slots and most stay empty. */
const PluginWebviewFrames = place<{ slot: string; webviews: PluginWebview[] }>(() =>
    import("./plugin-webview-frames").then((module) => module.PluginWebviewFrames),
)

export interface PluginWebviewSlotProps {
    slot: string
    /** The only plugin that may show a document here. By default, all plugins may. */
    extensionId?: string
    fallback?: ReactNode
}

/** Shows plugins' documents, which the plugins send when they are notified that the slot is mounted. */
export function PluginWebviewSlot({ slot, extensionId, fallback }: PluginWebviewSlotProps) {
    const [webviews, setWebviews] = useState<PluginWebview[]>([])
    const requestCount = useSlotNotices(slot, extensionId)
    const { sendWebviewLoadedEvent } = usePluginWebviewLoadedEvent()

    const setUp = useLatestCallback(({ slot: wantedSlot, content, options }: WebviewIframePayload, sender: string) => {
        if (wantedSlot !== slot || (extensionId !== undefined && sender !== extensionId)) return
        log.info("Setting up iframe webview", sender)
        const shown = webviews.find((webview) => webview.extensionId === sender)
        const sentRequests = requestCount.current
        const answeredRequests = shown?.answeredRequests ?? sentRequests
        // If the plugin sends the same document in response to a later request, keep the existing one, because
        // reloading it would discard what the user has typed.
        const isKept =
            shown && answeredRequests < sentRequests && isEqual([shown.content, shown.options], [content, options])
        const webview = {
            webviewId: `${sender}-${slot}`,
            extensionId: sender,
            slot,
            content,
            token: isKept ? shown.token : createToken(),
            options,
            answeredRequests: Math.min(answeredRequests + 1, sentRequests),
        }
        setWebviews((before) => replacePluginItems(before, sender, [webview]))
        // If the plugin has restarted, it sends its state in response to this event.
        if (isKept && !options.hidden) sendWebviewLoadedEvent({ slot }, sender)
    })
    usePluginWebviewIframeListener(setUp, "")

    const close = useCallback(({ webviewId }: { webviewId: string }, sender: string) => {
        const isMeant = (webview: PluginWebview) => webview.webviewId === webviewId && webview.extensionId === sender
        setWebviews((before) => before.filter((webview) => !isMeant(webview)))
    }, [])
    usePluginWebviewCloseListener(close, "")

    const onPluginUnloaded = useCallback((unloadedId: string | null | undefined) => {
        setWebviews((before) => removePluginItems(before, unloadedId))
    }, [])
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onPluginUnloaded })

    return webviews.length > 0 ? <PluginWebviewFrames slot={slot} webviews={webviews} /> : fallback
}

/**
 * Notifies plugins that the slot is mounted, so that they send documents to show in it. Returns a ref that counts these
 * notifications.
 */
function useSlotNotices(slot: string, extensionId: string | undefined): RefObject<number> {
    const requestCount = useRef(0)
    const { sendWebviewMountedEvent } = usePluginWebviewMountedEvent()
    const { sendWebviewUnmountedEvent } = usePluginWebviewUnmountedEvent()
    const isMainTab = useIsMainTab()

    usePluginContentRequest(
        () => {
            log.info("Mounting webview slot", slot)
            requestCount.current++
            sendWebviewMountedEvent({ slot })
        },
        [slot],
        extensionId,
    )

    useEffect(
        () => () => {
            log.info("Unmounting webview slot", slot)
            sendWebviewUnmountedEvent({ slot })
        },
        [slot, sendWebviewUnmountedEvent],
    )

    useUpdateEffect(() => {
        if (!isMainTab) return
        log.info("Mounting webview slot because main tab changed", slot)
        requestCount.current++
        sendWebviewMountedEvent({ slot })
    }, [isMainTab])

    return requestCount
}
