import { type RefObject, useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import type { Size } from "@/ui/foundation/use-element-size"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginWebviewPostMessageEvent, usePluginWebviewSyncStateListener } from "../events/webview-channel-events"
import type { PluginWebview } from "./plugin-webview"

const log = createLogger("PLUGIN WEBVIEWS")

/**
 * A message from a document. Any member may be missing, because documents can also send messages without the client's
 * script.
 */
interface FrameMessage {
    type?: string
    token?: string
    webviewId?: string
    event?: string
    payload?: unknown
    width?: number
    height?: number
}

/**
 * Forwards messages between a webview's document and its plugin. Returns the size that the document has reported, or
 * undefined before the first report.
 */
export function useWebviewChannel(webview: PluginWebview, frame: RefObject<HTMLIFrameElement | null>) {
    const { webviewId, extensionId, slot, token } = webview
    const { sendWebviewPostMessageEvent } = usePluginWebviewPostMessageEvent()
    const isMainTab = useIsMainTabRef()
    const [documentSize, setDocumentSize] = useState<Size>()

    /**
     * The target origin is "*" because the document's origin is opaque. The document recognizes the client by the
     * token.
     */
    const post = (message: object) => frame.current?.contentWindow?.postMessage({ ...message, token }, "*")

    const onMessage = useLatestCallback(({ data, origin, source }: MessageEvent<FrameMessage | null>) => {
        if (data?.webviewId !== webviewId) return
        if (origin !== window.location.origin && origin !== "null")
            return log.warning("Rejected message from invalid origin", origin)
        if (data.token !== token) return log.warning("Rejected message with invalid token", webviewId)
        // The token isn't enough, because everything that can read the page's elements can also read the token.
        if (!source || source !== frame.current?.contentWindow)
            return log.warning("Rejected message from another window", webviewId)

        // Ignore the size of a hidden document, because it has no layout.
        if (data.type === "plugin-webview-resize" && frame.current.checkVisibility())
            setDocumentSize({ width: data.width ?? 0, height: data.height ?? 0 })
        if (data.type === "plugin-webview-request-container-width") {
            const width = frame.current.parentElement?.offsetWidth || window.innerWidth
            post({ type: "plugin-webview-container-width", width })
        }
        if (data.type === "plugin-webview-trigger") {
            const eventName = data.event ?? ""
            log.info("Forwarding webview event to server", extensionId, eventName)
            sendWebviewPostMessageEvent({ slot, eventName, event: data.payload || {} }, extensionId)
        }
    })
    useEffect(() => {
        window.addEventListener("message", onMessage)
        return () => window.removeEventListener("message", onMessage)
    }, [onMessage])

    const onState = useLatestCallback((state: ServerPluginEvents["webview:sync-state"]) => {
        if (!isMainTab.current || state.webviewId !== webviewId) return
        if (!frame.current) return log.warning("Cannot find iframe element for webview", webviewId)
        post({ type: "plugin-webview-sync", key: state.key, value: state.value })
    })
    usePluginWebviewSyncStateListener(onState, extensionId)

    return documentSize
}
