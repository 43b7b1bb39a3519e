import type { PluginDefinedId } from "./plugin-defined-id"

/** Describes a page element to plugins. */
export interface PluginDOMElement {
    id: string
    tagName: string
    attributes: { [name: string]: string }
    innerHTML?: string
    outerHTML?: string
    /** Always empty. Plugins request the children with the action "getChildren". */
    children: PluginDOMElement[]
}

type OptionalMembers<Names extends string, Value> = { [Name in Names]?: Value }

/** Describes a DOM event to plugins. Which members it has depends on the kind of event. */
export type PluginDOMEventRecord = Pick<Event, "type" | "bubbles" | "cancelable" | "composed" | "timeStamp"> &
    OptionalMembers<"clientX" | "clientY" | "screenX" | "screenY" | "button" | "buttons" | "location", number> &
    OptionalMembers<"altKey" | "ctrlKey" | "shiftKey" | "metaKey" | "repeat", boolean> &
    OptionalMembers<"key" | "code", string>

export interface PluginDOMRecordOptions {
    withInnerHTML?: boolean
    withOuterHTML?: boolean
    /** Whether to also assign IDs to all descendants that have none. */
    identifyChildren?: boolean
}

export type PluginDOMQuery = PluginDOMRecordOptions & { selector: string; requestId: PluginDefinedId }

export type PluginDOMObservation = PluginDOMRecordOptions & { selector: string; observerId: PluginDefinedId }

/** Parameters of a DOM action. Each action uses only some of them. */
export type PluginDOMActionParams = PluginDOMQuery & {
    name: string
    value: unknown
    html: string
    text: string
    classNames: string[]
    className: string
    property: string
    cssText: string
    childId: string
    siblingId: string
    listenerId: PluginDefinedId
    event: string
    key: string
}

export interface PluginDOMManipulation {
    elementId: PluginDefinedId
    action: string
    params: PluginDOMActionParams
    requestId: PluginDefinedId
}
