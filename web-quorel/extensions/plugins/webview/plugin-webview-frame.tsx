import { memo, useRef } from "react"
import { FloatingWebview } from "./floating-webview"
import type { PluginWebview } from "./plugin-webview"
import { useWebviewChannel } from "./use-webview-channel"
import { WebviewDocument } from "./webview-document"

/** One plugin's document in its place, and what it and its plugin tell each other. */
export const PluginWebviewFrame = memo(function PluginWebviewFrame({ webview }: { webview: PluginWebview }) {
    const frame = useRef<HTMLIFrameElement>(null)
    const documentSize = useWebviewChannel(webview, frame)
    if (webview.options.hidden) return null

    const shown = { webview, frame, documentSize }
    if (webview.slot === "fixed") return <FloatingWebview {...shown} />
    return (
        <div data-webview-container={webview.webviewId} className="w-full">
            <WebviewDocument {...shown} className="relative" />
        </div>
    )
})
