import type { PluginWebviewOptions } from "@/core/records/plugin-webview"

/** A document that a plugin shows in a slot. It has one in each. */
export interface PluginWebview {
    webviewId: string
    extensionId: string
    slot: string
    /** What the plugin wrote, without our script. */
    content: string
    /** By it, the client and this document know each other's messages. Another document has another one. */
    token: string
    options: PluginWebviewOptions
    /** How many of the slot's questions its plugin has answered. */
    answered: number
}

export function createToken(): string {
    return `${Date.now()}-${Math.random().toString(36).slice(2, 15)}`
}
