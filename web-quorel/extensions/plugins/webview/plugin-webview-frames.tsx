import { createPortal } from "react-dom"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { cn } from "@/ui/foundation/class-names"
import type { PluginWebview } from "./plugin-webview"
import { PluginWebviewFrame } from "./plugin-webview-frame"

/** An open dialog keeps the pointer from them, so the user couldn't move one that covers it. */
const BEHIND_DIALOGS = String.raw`relative in-[body:has(>:is(.UI-Modal\_\_overlay,.UI-Drawer\_\_overlay,[data-vaul-overlay])[data-state=open])]:z-40`

/** The documents in a slot. Those of "fixed" float above every screen. */
export function PluginWebviewFrames({ slot, webviews }: { slot: string; webviews: PluginWebview[] }) {
    const frames = webviews.map((webview) => (
        <ErrorBoundary key={webview.webviewId} fallback={Nothing} resetKey={webview}>
            <PluginWebviewFrame webview={webview} />
        </ErrorBoundary>
    ))
    if (slot !== "fixed") return frames
    return createPortal(<div className={cn("plugin-webview-portal", BEHIND_DIALOGS)}>{frames}</div>, document.body)
}

function Nothing() {
    return null
}
