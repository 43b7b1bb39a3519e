import type { PluginDOMElement, PluginDOMQuery, PluginDOMRecordOptions } from "@/core/records/plugin-dom"

/** Each action has some of them. */
export interface DOMActionParams extends PluginDOMQuery {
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
    listenerId: string
    event: string
    key: string
}

/** What actions need of the page beyond their target. */
export interface PageOfPlugin {
    find: (id: string) => Element | undefined
    /** The same for an element that is to leave its place. */
    take: (id: string) => Element | undefined
    record: (elements: Iterable<Element>, options: PluginDOMRecordOptions) => PluginDOMElement[]
    listen: (target: Element, listenerId: string, eventType: string) => void
    stopListening: (listenerId: string) => void
}

export type DOMAction = (target: Element, params: DOMActionParams, page: PageOfPlugin) => unknown

export function readProperty(target: Element, name: string): unknown {
    return (target as unknown as Record<string, unknown>)[name]
}

export function getInlineStyle(target: Element): CSSStyleDeclaration {
    return (target as HTMLElement | SVGElement).style
}

/** Plugins also name styles as scripts do: "backgroundColor". */
export function toStyleName(property: string): string {
    return property.startsWith("--") ? property : property.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)
}
