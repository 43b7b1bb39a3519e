import type { ClientPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { PluginHost } from "./plugin-host"

/** What a plugin does at the clients' events. */
export type PluginAnswers = { [Type in keyof ClientPluginEvents]?: (payload: ClientPluginEvents[Type]) => void }

export interface SamplePlugin {
    /** Its extension's. */
    id: string
    /** Called each time the plugin is loaded, with a host of its own. What it keeps in variables is gone afterwards. */
    start(host: PluginHost): PluginAnswers
}
