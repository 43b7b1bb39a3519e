import { memo, useRef } from "react"
import { FloatingWebview } from "./floating-webview"
import type { PluginWebview } from "./plugin-webview"
import { useWebviewChannel } from "./use-webview-channel"
import { getStackingOrder, WebviewDocument } from "./webview-document"

/** Below the bars that lead to other pages. */
const HIGHEST_ORDER = 40

/** One plugin's document in its place, and what it and its plugin tell each other. */
export const PluginWebviewFrame = memo(function PluginWebviewFrame({ webview }: { webview: PluginWebview }) {
    const frame = useRef<HTMLIFrameElement>(null)
    const documentSize = useWebviewChannel(webview, frame)
    if (webview.options.hidden) return null

    const shown = { webview, frame, documentSize }
    if (webview.slot === "fixed") return <FloatingWebview {...shown} />
    return (
        // Whatever styles the plugin gives the frame, it stays in its place.
        <div
            data-webview-container={webview.webviewId}
            className="relative w-full contain-paint"
            style={{ zIndex: Math.min(getStackingOrder(webview), HIGHEST_ORDER) }}
        >
            <WebviewDocument {...shown} className="relative" />
        </div>
    )
})
