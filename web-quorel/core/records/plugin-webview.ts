import type { Received } from "./received"

/** An entry that a plugin's webview has in the sidebar. */
export type WebviewSidebarPayload = Received<{
    label: string
    /** SVG markup, or such markup as base64, bare or in a data URL. */
    icon: string
}>

export type PluginWebviewOptions = Received<{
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
    window: Received<{
        draggable: boolean
        frameless: boolean
        defaultX: number
        defaultY: number
        defaultPosition: "top-left" | "top-right" | "bottom-left" | "bottom-right"
    }>
}>

/** A document that a plugin shows in a slot. */
export type WebviewIframePayload = Received<{
    slot: string
    content: string
    options: PluginWebviewOptions
}>
