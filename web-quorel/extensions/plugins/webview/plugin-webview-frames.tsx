import type { ReactNode } from "react"
import { createPortal } from "react-dom"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { usePluginsSuspended } from "../screen/use-plugins-suspended"
import type { PluginWebview } from "./plugin-webview"
import { PluginWebviewFrame } from "./plugin-webview-frame"

export function PluginWebviewFrames({ slot, webviews }: { slot: string; webviews: PluginWebview[] }) {
    const frames = webviews.map((webview) => (
        <ErrorBoundary key={webview.webviewId} fallback={Nothing} resetKey={webview}>
            <PluginWebviewFrame webview={webview} />
        </ErrorBoundary>
    ))
    return slot === "fixed" ? <AboveThePage>{frames}</AboveThePage> : frames
}

/**
 * Shows plugins' windows above the page but below the navigation, so that the user can open the extensions page and
 * disable a plugin. While the player fills the page, the windows can also cover the video.
 */
function AboveThePage({ children }: { children: ReactNode }) {
    const arePluginsSuspended = usePluginsSuspended()
    return createPortal(
        <div
            className="plugin-webview-portal relative z-float over-film:z-auto"
            // Hide the documents instead of unmounting them, so that they keep running.
            style={{ display: arePluginsSuspended ? "none" : undefined }}
        >
            {children}
        </div>,
        document.body,
    )
}

function Nothing() {
    return null
}
