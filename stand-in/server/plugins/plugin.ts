import type { ClientPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { PluginHost } from "./plugin-host"

/** A plugin's handlers for the clients' events. */
export type PluginHandlers = { [Type in keyof ClientPluginEvents]?: (payload: ClientPluginEvents[Type]) => void }

export interface SamplePlugin {
    /** Same as the extension's ID. */
    id: string
    /**
     * Called with a new host each time the plugin is loaded. The function's variables are lost when the plugin is
     * unloaded.
     */
    start(host: PluginHost): PluginHandlers
}
