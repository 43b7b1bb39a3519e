import type { OpenUnion, Received } from "./received"

/** An extension's request for the user's consent. The server waits for the response. */
export type ExtensionPrompt = Received<{
    id: string
    /** True if the server withdraws the request. */
    expired: boolean
    kind: OpenUnion<"auth" | "settings" | "extensions" | "system" | "download">
    message: string
    extension: Received<{ name: string; icon: string }>
    /** What the extension wants to do. Only shown if `message` is empty. */
    action: string
    /** What the action applies to. */
    resource: string
    details: string[]
    allowLabel: string
    denyLabel: string
}>
