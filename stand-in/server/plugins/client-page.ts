import { setTimeout as pause } from "node:timers/promises"
import type { PluginDefinedId } from "@/core/records/plugin-defined-id"
import type { PluginDOMElement, PluginDOMRecordOptions } from "@/core/records/plugin-dom"
import type { PluginHandlers } from "./plugin"
import type { PluginHost } from "./plugin-host"

/** Timeout in ms for requests. Clients don't respond to some requests, such as forbidden changes. */
const LONGEST_WAIT = 2000

const LONGEST_LOADING = 4000
const LOOKING_INTERVAL = 200

/** Lets a plugin read and change the client's page. Only the main tab responds. */
export class ClientPage {
    private readonly replies = new Map<PluginDefinedId, (reply: unknown) => void>()
    private readonly observers = new Map<PluginDefinedId, (elements: PluginDOMElement[]) => void>()
    private requests = 0

    /** Event handlers that the plugin must add to its own handlers. */
    readonly handlers: PluginHandlers = {
        "dom:query-result": ({ requestId, elements }) => this.settle(requestId, elements),
        "dom:create-result": ({ requestId, element }) => this.settle(requestId, element),
        "dom:element-updated": ({ requestId, result }) => this.settle(requestId, result),
        "dom:observe-result": ({ observerId, elements }) => this.observers.get(observerId)?.(elements),
    }

    constructor(private readonly host: PluginHost) {}

    async query(selector: string, options: PluginDOMRecordOptions = {}): Promise<PluginDOMElement[]> {
        const send = (requestId: number) => this.host.send("dom:query", { selector, requestId, ...options })
        return ((await this.request(send)) as PluginDOMElement[] | undefined) ?? []
    }

    /** Returns the first matching element. Waits a few seconds for it, because the screen may still be loading. */
    async find(selector: string, options?: PluginDOMRecordOptions): Promise<PluginDOMElement | undefined> {
        const end = Date.now() + LONGEST_LOADING
        let [found] = await this.query(selector, options)
        while (!found && Date.now() < end) {
            await pause(LOOKING_INTERVAL)
            found = (await this.query(selector, options))[0]
        }
        return found
    }

    /** Creates an element, which is hidden until the plugin inserts it. Returns undefined if the client refuses. */
    async create(tagName: string): Promise<PluginDOMElement | undefined> {
        const send = (requestId: number) => this.host.send("dom:create", { tagName, requestId })
        return (await this.request(send)) as PluginDOMElement | undefined
    }

    /** Performs an action on an element, and returns the result. */
    change(elementId: string, action: string, params: { [name: string]: unknown } = {}): Promise<unknown> {
        return this.request((requestId) => this.host.send("dom:manipulate", { elementId, action, params, requestId }))
    }

    /** Reports the matching elements that exist, and each one that appears or changes later. */
    observe(selector: string, hear: (elements: PluginDOMElement[]) => void) {
        const observerId = selector
        this.observers.set(observerId, hear)
        this.host.send("dom:observe", { selector, observerId })
    }

    private request(send: (requestId: number) => void): Promise<unknown> {
        const requestId = ++this.requests
        return new Promise((resolve) => {
            this.replies.set(requestId, resolve)
            setTimeout(() => this.settle(requestId, undefined), LONGEST_WAIT).unref()
            send(requestId)
        })
    }

    private settle(requestId: PluginDefinedId, reply: unknown) {
        this.replies.get(requestId)?.(reply)
        this.replies.delete(requestId)
    }
}
