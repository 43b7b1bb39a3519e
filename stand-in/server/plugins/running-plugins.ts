import type { ClientPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { PluginEventMessage } from "@/core/socket/socket-events"
import type { SampleExtension } from "../library/published-extensions"
import type { MessageCall } from "../operation"
import { runningExtensions } from "../operations/installed-extensions"
import type { PluginHandlers } from "./plugin"
import { PluginHost } from "./plugin-host"
import { SAMPLE_PLUGINS } from "./sample-plugins"

type PluginCall = Pick<MessageCall, "state" | "push">

const pluginsOfServer = () => ({
    running: new Map<string, { host: PluginHost; handlers: PluginHandlers }>(),
    areStarted: false,
})

/** Handles a single event, or a batch of events. */
export function answerPluginEvent(call: PluginCall, event: PluginEventMessage) {
    startFirstPlugins(call)
    const { running } = call.state.get(pluginsOfServer)
    const { events } = event.type === "client:batch-events" ? (event.payload as Batch) : { events: [event] }
    for (const each of events) {
        for (const [id, { handlers }] of running) if (!each.extensionId || each.extensionId === id) tell(handlers, each)
    }
}

interface Batch {
    events: PluginEventMessage[]
}

function tell(handlers: PluginHandlers, { type, payload }: PluginEventMessage) {
    try {
        handlers[type as keyof ClientPluginEvents]?.(payload as never)
    } catch (error) {
        // An error in one plugin must not affect the others.
        console.error(`A plugin failed to handle ${type}`, error)
    }
}

/**
 * Starts the enabled plugins without notifying the clients, as if the plugins had already been running before a client
 * connected.
 */
function startFirstPlugins(call: PluginCall) {
    const plugins = call.state.get(pluginsOfServer)
    if (plugins.areStarted) return
    plugins.areStarted = true
    for (const extension of runningExtensions(call.state, "plugin")) {
        if (!plugins.running.has(extension.id)) start(call, extension)
    }
}

/**
 * Called after an extension has changed. Stops its old plugin, if any, and starts a new one if the extension can run.
 */
export function reloadPlugin(call: PluginCall, id: string) {
    const { running } = call.state.get(pluginsOfServer)
    const old = running.get(id)
    if (old) {
        old.host.stop()
        running.delete(id)
        call.push("plugin-unloaded", id)
    }
    const extension = runningExtensions(call.state, "plugin").find((each) => each.id === id)
    if (!extension) return
    call.push("plugin-loaded", id)
    start(call, extension)
}

function start(call: PluginCall, extension: SampleExtension) {
    const host = new PluginHost(extension, call)
    const handlers = SAMPLE_PLUGINS.find(({ id }) => id === extension.id)?.start(host) ?? {}
    call.state.get(pluginsOfServer).running.set(extension.id, { host, handlers })
}
