import { createPortal } from "react-dom"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import type { PluginWebview } from "./plugin-webview"
import { PluginWebviewFrame } from "./plugin-webview-frame"

/** The documents in a slot. Those of "fixed" float above every screen. */
export function PluginWebviewFrames({ slot, webviews }: { slot: string; webviews: PluginWebview[] }) {
    const frames = webviews.map((webview) => (
        <ErrorBoundary key={webview.webviewId} fallback={Nothing} resetKey={webview}>
            <PluginWebviewFrame webview={webview} />
        </ErrorBoundary>
    ))
    if (slot !== "fixed") return frames
    return createPortal(<div className="plugin-webview-portal">{frames}</div>, document.body)
}

function Nothing() {
    return null
}
