import type { PluginWebviewOptions } from "@/core/records/plugin-webview"

/** A document that a plugin shows in a slot. A plugin has at most one per slot. */
export interface PluginWebview {
    webviewId: string
    extensionId: string
    slot: string
    /** The plugin's HTML, without the client's script. */
    content: string
    /** Identifies messages between the client and this document. Every new document gets a new token. */
    token: string
    options: PluginWebviewOptions
    /** How many of the slot's requests for documents the plugin has responded to. */
    answeredRequests: number
}

export function createToken(): string {
    return `${Date.now()}-${Math.random().toString(36).slice(2, 15)}`
}
