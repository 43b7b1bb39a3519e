/*
 * Answers one plugin's requests about the page. Elements are looked up by selector or id, those
 * closed to plugins are filtered out, and the rest are turned into records that go back with the
 * caller's requestId. Other actions on an element run through act, which picks a handler by name
 * from a table of readings or a table of changes. Ids, observers and listeners belong to one
 * bridge, and the changes are recorded under it too, so that dispose can stop the plugin's
 * activity and then undo what it changed.
 */
import type { PluginDefinedId } from "@/core/records/plugin-defined-id"
import type {
    PluginDOMActionParams,
    PluginDOMElement,
    PluginDOMManipulation,
    PluginDOMObservation,
    PluginDOMQuery,
    PluginDOMRecordOptions,
} from "@/core/records/plugin-dom"
import type { ClientPluginEvents } from "@/core/socket/plugin-event-payloads"
import { createSafeElement } from "@/ui/foundation/sanitize-markup"
import { changeValues } from "@/ui/overlays/changed-values"
import { isClosedToPlugins } from "@/ui/overlays/closed-to-plugins"
import { DOM_CHANGES } from "./dom-changes"
import { DOM_READINGS } from "./dom-readings"
import { recordElement, recordEvent } from "./dom-records"
import { ElementObservers } from "./element-observers"
import { isPluginNode, markPlace, recordPluginNodes, undoPluginChanges } from "./moved-elements"
import { generatePluginElementId, PluginElementIds } from "./plugin-element-ids"

type Send = <Type extends keyof ClientPluginEvents>(type: Type, payload: ClientPluginEvents[Type]) => void

const CONTAINER_ID = "plugin-dom-container"

/** Carries out one plugin's requests on the page until it is disposed of. */
export class PluginDOMBridge {
    private readonly ids: PluginElementIds
    private readonly observers: ElementObservers
    private readonly listeners = new Map<PluginDefinedId, AbortController>()
    private isDisposed = false

    constructor(
        readonly extensionId: string,
        private readonly send: Send,
        /** An empty fragment while plugins are suspended. */
        private readonly page: Document | DocumentFragment = document,
    ) {
        // The observers get these callbacks instead of the page itself, so what they find passes
        // the same filter and uses the same ids as a direct query.
        this.ids = new PluginElementIds(extensionId)
        this.observers = new ElementObservers({
            findAll: (selector) => this.findAll(selector),
            getOrAssignElementId: (element) => this.ids.getOrAssignElementId(element),
            record: (elements, options) => this.record(elements, options),
            report: (observerId, elements) => this.tell("dom:observe-result", { observerId, elements }),
        })
    }

    /**
     * The flag is read at the time of the call, so a callback that outlives the bridge, such as an
     * observer's report, is dropped.
     */
    tell: Send = (type, payload) => {
        if (!this.isDisposed) this.send(type, payload)
    }

    query({ selector, requestId, ...options }: PluginDOMQuery, within: ParentNode = this.page): void {
        this.tell("dom:query-result", { requestId, elements: this.record(this.findAll(selector, within), options) })
    }

    queryOne({ selector, requestId, ...options }: PluginDOMQuery, within: ParentNode = this.page): void {
        // Cutting the list before recording means that with three matches just the first is
        // recorded. With no match the list is empty, and the default makes the reply carry null.
        const [element = null] = this.record(this.findAll(selector, within).slice(0, 1), options)
        this.tell("dom:query-one-result", { requestId, element })
    }

    observe(observation: PluginDOMObservation): void {
        this.observers.observe(observation)
    }

    observeInView(observation: PluginDOMObservation & { margin: string }): void {
        this.observers.observeInView(observation)
    }

    stopObserve(observerId: PluginDefinedId): void {
        this.observers.stop(observerId)
    }

    /** Creates an element, which stays hidden until the plugin moves it. */
    create({ tagName, requestId }: { tagName: string; requestId: PluginDefinedId }): void {
        const element = createSafeElement(tagName)
        // Must come before the element is recorded: getOrAssignElementId then adopts this id and
        // doesn't enter the element in assignedElementIds, which is for elements that had none.
        element.id = generatePluginElementId(this.extensionId)
        recordPluginNodes([element], this)
        // While plugins are suspended the element goes into the fragment, where find can still
        // reach it, and the document stays untouched.
        const container = this.page === document ? getContainer() : this.page
        container.append(element)
        for (const record of this.record([element], {})) this.tell("dom:create-result", { requestId, element: record })
    }

    manipulate({ elementId, action, params, requestId }: PluginDOMManipulation): void {
        const target = this.find(String(elementId))
        // These two actions search below the target and send the query replies themselves, so they
        // skip the dom:element-updated reply.
        if (target && action === "query") this.query(params, target)
        else if (target && action === "queryOne") this.queryOne(params, target)
        else {
            // Without a target, act is skipped and result is undefined, but the reply still goes
            // out with its requestId. A query on a missing element ends up here too.
            const result = target && this.act(target, action, params)
            this.tell("dom:element-updated", { elementId, action, result, requestId })
        }
    }

    find(id: string): Element | undefined {
        const element = this.page.getElementById(id)
        // A closed element gives the same result as a missing one, so callers handle both in one
        // way.
        return element && !isClosedToPlugins(element) ? element : undefined
    }

    /**
     * Like find, but marks the element's place under this bridge first, while the element is still
     * where it was.
     */
    take(id: string): Element | undefined {
        const element = this.find(id)
        if (element) markPlace(element, this)
        return element
    }

    /**
     * Filters again because elements also arrive here without findAll, for example from create.
     */
    record(elements: Iterable<Element>, options: PluginDOMRecordOptions): PluginDOMElement[] {
        return [...elements]
            .filter((element) => !isClosedToPlugins(element))
            .map((element) => recordElement(element, (found) => this.ids.getOrAssignElementId(found), options))
    }

    listen(target: Element, listenerId: PluginDefinedId, eventType: string): void {
        // Reusing a listener id replaces the earlier listener. Without this call the map would
        // lose the old controller, and its handler would stay attached.
        this.stopListening(listenerId)
        const listening = new AbortController()
        // Events that bubble up from a child are reported with this id, which is that of the
        // element listened to and not of the child.
        const elementId = this.ids.getOrAssignElementId(target)
        const tell = (event: Event) => {
            // Key presses would reveal the secret that the user types.
            if (event.target instanceof Element && isClosedToPlugins(event.target)) return
            this.tell("dom:event-triggered", { elementId, eventType, event: recordEvent(event) })
        }
        // Aborting the signal removes the handler, so the map needs to keep just the controller
        // and not the function or its target.
        target.addEventListener(eventType, tell, { signal: listening.signal })
        this.listeners.set(listenerId, listening)
    }

    stopListening(listenerId: PluginDefinedId): void {
        this.listeners.get(listenerId)?.abort()
        this.listeners.delete(listenerId)
    }

    dispose(): void {
        // Set first, so that nothing triggered by the steps below is sent to the plugin.
        this.isDisposed = true
        this.observers.dispose()
        for (const listenerId of [...this.listeners.keys()]) this.stopListening(listenerId)
        undoPluginChanges(this)
        const container = document.getElementById(CONTAINER_ID)
        // Plugins share the container, so it stays as long as it has a child. The count is taken
        // after this plugin's changes are undone.
        if (container?.childElementCount === 0) container.remove()
    }

    private findAll(selector: string, within: ParentNode = this.page): Element[] {
        return [...within.querySelectorAll(selector)].filter((element) => !isClosedToPlugins(element))
    }

    private act(target: Element, action: string, params: PluginDOMActionParams): unknown {
        // The action name comes from the plugin, and hasOwn keeps inherited names such as toString
        // from being taken for a handler. Readings return directly, without the bookkeeping for
        // changes.
        if (Object.hasOwn(DOM_READINGS, action)) return DOM_READINGS[action]?.(target, params, this)
        if (Object.hasOwn(DOM_CHANGES, action)) {
            const change = () => DOM_CHANGES[action]?.(target, params, this) ?? null
            // A node that plugins created is changed directly. For an element of the page itself,
            // the change runs inside changeValues, with this bridge as its owner.
            return isPluginNode(target) ? change() : changeValues(target, this, change)
        }
        console.warn(`Unknown DOM action: ${action}`)
        return null
    }
}

/** Returns the hidden container for new elements, which all plugins share. */
function getContainer(): Element {
    // Looked up on each call and not kept in a variable, because dispose may have removed the
    // container since the last one.
    const known = document.getElementById(CONTAINER_ID)
    if (known) return known
    const container = document.createElement("div")
    container.id = CONTAINER_ID
    container.style.display = "none"
    document.body.append(container)
    return container
}
