import { type CSSProperties, type RefObject, useMemo } from "react"
import { createLogger } from "@/core/browser/logger"
import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import { cn } from "@/ui/foundation/class-names"
import type { Size } from "@/ui/foundation/use-element-size"
import { usePluginWebviewLoadedEvent } from "../events/webview-events"
import type { PluginWebview } from "./plugin-webview"
import { readDeclarations } from "./read-declarations"
import { writeWebviewDocument } from "./write-webview-document"

const log = createLogger("PLUGIN WEBVIEWS")

export interface WebviewDocumentProps {
    webview: PluginWebview
    frame: RefObject<HTMLIFrameElement | null>
    /** The size that the document has reported. */
    documentSize: Size | undefined
    className?: string
    style?: CSSProperties
}

/** An iframe in which a plugin's document can run scripts but can't access the client. */
export function WebviewDocument({ webview, frame, documentSize, className, style }: WebviewDocumentProps) {
    const { webviewId, extensionId, slot, options } = webview
    const { sendWebviewLoadedEvent } = usePluginWebviewLoadedEvent()
    const source = useMemo(() => writeWebviewDocument(webview), [webview])
    return (
        <iframe
            ref={frame}
            id={`webview-${webviewId}`}
            title={extensionId}
            srcDoc={source}
            sandbox="allow-scripts allow-forms"
            {...{ credentialless: true }}
            className={cn("bg-transparent", className, options.className)}
            style={{
                zIndex: getStackingOrder(webview),
                // An iframe is transparent only if it has the same color scheme as its document.
                colorScheme: webview.content.includes("color-scheme") ? undefined : "light",
                ...getSizes(options),
                ...style,
                ...readDeclarations(options.style),
                ...(options.autoHeight && documentSize && getReportedSizes(options, documentSize)),
            }}
            onLoad={() => {
                log.info("Loaded iframe webview", extensionId, slot)
                sendWebviewLoadedEvent({ slot }, extensionId)
            }}
        />
    )
}

export function getStackingOrder({ slot, options }: PluginWebview): number {
    return options.zIndex || (slot === "fixed" ? 100 : 5)
}

function getSizes({ fullWidth, autoHeight, width, height, maxWidth, maxHeight }: PluginWebviewOptions): CSSProperties {
    return {
        width: fullWidth ? "100%" : width || undefined,
        height: height || (autoHeight ? "auto" : undefined),
        maxWidth: maxWidth || undefined,
        maxHeight: maxHeight || undefined,
    }
}

function getReportedSizes({ fullWidth }: PluginWebviewOptions, { width, height }: Size): CSSProperties {
    return fullWidth ? { height } : { width, height }
}
