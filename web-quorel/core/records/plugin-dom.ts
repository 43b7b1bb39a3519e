import type { PluginGivenId } from "./plugin-given-id"

/** An element of the page, as plugins are told of it. */
export interface PluginDOMElement {
    id: string
    tagName: string
    attributes: { [name: string]: string }
    innerHTML?: string
    outerHTML?: string
    /** Always empty: plugins ask for children by themselves. */
    children: PluginDOMElement[]
}

type MemberOf<Names extends string, Value> = { [Name in Names]?: Value }

/** An event of the page. The browser's own members that say something to a plugin; which ones depends on its kind. */
export type PluginDOMEventRecord = Pick<Event, "type" | "bubbles" | "cancelable" | "composed" | "timeStamp"> &
    MemberOf<"clientX" | "clientY" | "screenX" | "screenY" | "button" | "buttons" | "location", number> &
    MemberOf<"altKey" | "ctrlKey" | "shiftKey" | "metaKey" | "repeat", boolean> &
    MemberOf<"key" | "code", string>

export interface PluginDOMRecordOptions {
    withInnerHTML?: boolean
    withOuterHTML?: boolean
    /** Also gives an id to all that is inside. */
    identifyChildren?: boolean
}

export type PluginDOMQuery = PluginDOMRecordOptions & { selector: string; requestId: PluginGivenId }

export type PluginDOMObservation = PluginDOMRecordOptions & { selector: string; observerId: PluginGivenId }

/** What an action goes by. Each has some of them. */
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
    listenerId: PluginGivenId
    event: string
    key: string
}

export interface PluginDOMManipulation {
    elementId: PluginGivenId
    action: string
    params: PluginDOMActionParams
    requestId: PluginGivenId
}
