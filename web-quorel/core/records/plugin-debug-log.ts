/**
 * Describes one plugin debug line, whose `values` need narrowing before use.
 */
export interface PluginDebugLine {
    level: string
    message: string
    values: unknown[]
    at: string
}
