import type { Received } from "./received"

export type PluginDebugLine = Received<{
    level: string
    message: string
    values: unknown[]
    at: string
}>
