import type { OrOther, Received } from "./received"

/** An extension asks for the user's consent; the server waits for the answer. */
export type ExtensionPrompt = Received<{
    id: string
    /** The server takes the question back. */
    expired: boolean
    kind: OrOther<"auth" | "settings" | "extensions" | "system" | "download">
    message: string
    extension: Received<{ name: string; icon: string }>
    /** What the extension wants to do, for a prompt without a message. */
    action: string
    /** What the action applies to. */
    resource: string
    details: string[]
    allowLabel: string
    denyLabel: string
}>
