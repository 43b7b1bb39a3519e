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
    return createPortal(
        // An open dialog keeps the pointer from them, so the user couldn't move one that covers it.
        <div className="plugin-webview-portal relative behind-dialog:z-40">{frames}</div>,
        document.body,
    )
}

function Nothing() {
    return null
}
