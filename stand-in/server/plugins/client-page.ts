import { setTimeout as pause } from "node:timers/promises"
import type { PluginDOMElement, PluginDOMRecordOptions } from "@/core/records/plugin-dom"
import type { PluginGivenId } from "@/core/records/plugin-given-id"
import type { PluginAnswers } from "./plugin"
import type { PluginHost } from "./plugin-host"

/** A client gives no answer to what it refuses. */
const LONGEST_WAIT = 2000

const LONGEST_LOADING = 4000
const LOOKING_INTERVAL = 200

/** The client's page, as a plugin can read and change it. Only the main tab answers. */
export class ClientPage {
    private readonly replies = new Map<PluginGivenId, (reply: unknown) => void>()
    private readonly observers = new Map<PluginGivenId, (elements: PluginDOMElement[]) => void>()
    private requests = 0

    /** For the plugin's own answers. */
    readonly answers: PluginAnswers = {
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

    /** The first one, also on a screen that is still loading. */
    async find(selector: string, options?: PluginDOMRecordOptions): Promise<PluginDOMElement | undefined> {
        const end = Date.now() + LONGEST_LOADING
        let [found] = await this.query(selector, options)
        while (!found && Date.now() < end) {
            await pause(LOOKING_INTERVAL)
            found = (await this.query(selector, options))[0]
        }
        return found
    }

    /** Nothing when the client refuses it. The element is hidden until it is put somewhere. */
    async create(tagName: string): Promise<PluginDOMElement | undefined> {
        const send = (requestId: number) => this.host.send("dom:create", { tagName, requestId })
        return (await this.request(send)) as PluginDOMElement | undefined
    }

    /** Gives what the action gives. */
    change(elementId: string, action: string, params: { [name: string]: unknown } = {}): Promise<unknown> {
        return this.request((requestId) => this.host.send("dom:manipulate", { elementId, action, params, requestId }))
    }

    /** Tells of the elements that are there, and of each that appears or changes. */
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

    private settle(requestId: PluginGivenId, reply: unknown) {
        this.replies.get(requestId)?.(reply)
        this.replies.delete(requestId)
    }
}
