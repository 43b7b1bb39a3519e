import type { ReactNode } from "react"
import { createPortal } from "react-dom"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { usePluginsRest } from "../screen/use-plugins-rest"
import type { PluginWebview } from "./plugin-webview"
import { PluginWebviewFrame } from "./plugin-webview-frame"

/** The documents in a slot. */
export function PluginWebviewFrames({ slot, webviews }: { slot: string; webviews: PluginWebview[] }) {
    const frames = webviews.map((webview) => (
        <ErrorBoundary key={webview.webviewId} fallback={Nothing} resetKey={webview}>
            <PluginWebviewFrame webview={webview} />
        </ErrorBoundary>
    ))
    return slot === "fixed" ? <AboveThePage>{frames}</AboveThePage> : frames
}

/**
 * Above the page, but below the ways to others: the user gets rid of a plugin, whatever its window covers. Only a film
 * that fills the window lies below them, too.
 */
function AboveThePage({ children }: { children: ReactNode }) {
    const doPluginsRest = usePluginsRest()
    return createPortal(
        <div
            className="plugin-webview-portal relative z-float over-film:z-auto"
            // The documents live on.
            style={{ display: doPluginsRest ? "none" : undefined }}
        >
            {children}
        </div>,
        document.body,
    )
}

function Nothing() {
    return null
}
