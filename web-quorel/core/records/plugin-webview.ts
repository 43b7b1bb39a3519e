/** A sidebar item for a plugin's webview. */
export interface WebviewSidebarPayload {
    label: string
    /** SVG markup, or its base64 encoding with or without a data URL prefix. */
    icon: string
}

export interface PluginWebviewOptions {
    className: string
    /** CSS declarations, as in a `style` attribute. */
    style: string
    width: string
    height: string
    maxWidth: string
    maxHeight: string
    fullWidth: boolean
    /** Whether the iframe is as high as its document. */
    autoHeight: boolean
    hidden: boolean
    zIndex: number
    /** Only used in the slot "fixed", where webviews are floating windows. */
    window: {
        draggable: boolean
        frameless: boolean
        defaultX: number
        defaultY: number
        /** A corner: "top-left", "top-right", "bottom-left" or "bottom-right". */
        defaultPosition: string
    }
}

/** An HTML document that a plugin shows in a slot of the interface. */
export interface WebviewIframePayload {
    slot: string
    content: string
    options: PluginWebviewOptions
}
