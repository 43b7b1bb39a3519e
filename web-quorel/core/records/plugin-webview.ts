/** An entry that a plugin's webview has in the sidebar. */
export interface WebviewSidebarPayload {
    label: string
    /** SVG markup, or such markup as base64, bare or in a data URL. */
    icon: string
}

export interface PluginWebviewOptions {
    className: string
    /** Declarations, as in a style sheet. */
    style: string
    width: string
    height: string
    maxWidth: string
    maxHeight: string
    fullWidth: boolean
    /** The frame is as high as its document. */
    autoHeight: boolean
    hidden: boolean
    zIndex: number
    /** Of windows that float over the client. */
    window: {
        draggable: boolean
        frameless: boolean
        defaultX: number
        defaultY: number
        /** A corner: "top-left", "top-right", "bottom-left" or "bottom-right". */
        defaultPosition: string
    }
}

/** A document that a plugin shows in a slot. */
export interface WebviewIframePayload {
    slot: string
    content: string
    options: PluginWebviewOptions
}
