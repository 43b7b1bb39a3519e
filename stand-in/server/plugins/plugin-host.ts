import type { ExtensionPrompt } from "@/core/records/extension-prompt"
import type { SentPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { PluginEventMessage } from "@/core/socket/socket-events"
import type { SampleExtension } from "../library/published-extensions"
import type { SampleWork } from "../library/sample-library"
import type { MessageCall } from "../operation"
import { findInstalled } from "../operations/installed-extensions"
import { askForConsent } from "./consent"

/** Connects a plugin to the server and its clients while the plugin is loaded. */
export class PluginHost {
    private readonly endings: (() => void)[] = []
    private unsent: PluginEventMessage[] = []
    private isStopped = false

    constructor(
        readonly extension: SampleExtension,
        private readonly call: Pick<MessageCall, "state" | "push">,
    ) {}

    get state() {
        return this.call.state
    }

    /** Returns the value that the user has set, or the default. */
    setting(name: string): string {
        const value = findInstalled(this.state, this.extension.id).values?.[name]
        return value ?? this.extension.userConfig?.fields?.find((field) => field.name === name)?.default ?? ""
    }

    /** Sends an event to the clients. Events that are sent at the same time are combined into one message. */
    send<Type extends keyof SentPluginEvents>(type: Type, payload: SentPluginEvents[Type]) {
        if (this.isStopped) return
        if (!this.unsent.length) queueMicrotask(() => this.sendAll())
        this.unsent.push({ type, extensionId: this.extension.id, payload })
    }

    private sendAll() {
        const events = this.unsent
        this.unsent = []
        const [first] = events
        if (!first || this.isStopped) return
        const batch = { type: "plugin:batch-events", extensionId: "", payload: { events } }
        this.call.push("plugin", events.length === 1 ? first : batch)
    }

    toast(kind: "info" | "success" | "warning" | "error", text: string) {
        if (!this.isStopped) this.call.push(`${kind}-toast`, text)
    }

    /** Asks the user for permission. Resolves to true if it is granted. */
    ask(question: ExtensionPrompt): Promise<boolean> {
        const { name, icon } = this.extension
        const { answer, withdraw } = askForConsent(this.call, { ...question, extension: { name, icon } })
        this.whenStopped(withdraw)
        return answer
    }

    showTray(tray: Omit<SentPluginEvents["tray:icon"], "extensionId">) {
        const { id, name, icon } = this.extension
        this.send("tray:icon", { extensionId: id, extensionName: name, iconUrl: icon, tooltipText: name, ...tray })
    }

    open({ media }: Pick<SampleWork, "media">) {
        const page = media.type === "MANGA" ? "/manga/entry" : "/entry"
        this.send("screen:navigate-to", { path: `${page}?id=${media.id}` })
    }

    every(milliseconds: number, action: () => void) {
        const timer = setInterval(action, milliseconds).unref()
        this.whenStopped(() => clearInterval(timer))
    }

    whenStopped(ending: () => void) {
        this.endings.push(ending)
    }

    stop() {
        for (const end of this.endings) end()
        this.isStopped = true
    }
}
