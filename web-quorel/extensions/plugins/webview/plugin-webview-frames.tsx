import type { ReactNode } from "react"
import { createPortal } from "react-dom"
import { usePathname } from "@/core/navigation/router"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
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

/** Above every page but the one where the user gets rid of a plugin whose window covers everything. */
function AboveThePage({ children }: { children: ReactNode }) {
    const isBelow = usePathname().startsWith("/extensions")
    return createPortal(
        // An open dialog keeps the pointer from them, so the user couldn't move one that covers it.
        <div className="plugin-webview-portal relative behind-dialog:z-40" style={{ zIndex: isBelow ? -1 : undefined }}>
            {children}
        </div>,
        document.body,
    )
}

function Nothing() {
    return null
}
