import type { Received } from "./received"

/** An entry that a plugin's webview has in the sidebar. */
export type WebviewSidebarPayload = Received<{
    label: string
    /** SVG markup, or such markup as base64, bare or in a data URL. */
    icon: string
}>
