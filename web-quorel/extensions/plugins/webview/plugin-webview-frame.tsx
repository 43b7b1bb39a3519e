import { memo, useRef, useState } from "react"
import type { Point } from "./floating-position"
import { FloatingWebview } from "./floating-webview"
import type { PluginWebview } from "./plugin-webview"
import { useWebviewChannel } from "./use-webview-channel"
import { getStackingOrder, WebviewDocument } from "./webview-document"

/** Highest z-index of a document in a page, below the navigation bars. */
const HIGHEST_ORDER = 40

/** Shows a plugin's document, and forwards messages between the document and the plugin. */
export const PluginWebviewFrame = memo(function PluginWebviewFrame({ webview }: { webview: PluginWebview }) {
    const frame = useRef<HTMLIFrameElement>(null)
    const documentSize = useWebviewChannel(webview, frame)
    // Stored here, so that a window keeps its position when its plugin hides it or sends another document.
    const [dragged, setDragged] = useState<Point>()
    if (webview.options.hidden) return null

    const shown = { webview, frame, documentSize }
    if (webview.slot === "fixed") return <FloatingWebview {...shown} dragged={dragged} onDrag={setDragged} />
    return (
        // Keeps the iframe within its slot, whatever styles the plugin gives it.
        <div
            data-webview-container={webview.webviewId}
            className="relative w-full contain-paint"
            style={{ zIndex: Math.min(getStackingOrder(webview), HIGHEST_ORDER) }}
        >
            <WebviewDocument {...shown} className="relative" />
        </div>
    )
})
