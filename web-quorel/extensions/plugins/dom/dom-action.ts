import type { PluginDOMActionParams, PluginDOMElement, PluginDOMRecordOptions } from "@/core/records/plugin-dom"
import type { PluginGivenId } from "@/core/records/plugin-given-id"

/** What actions need of the page beyond their target. */
export interface PageOfPlugin {
    find: (id: string) => Element | undefined
    /** The same for an element that is to leave its place. */
    take: (id: string) => Element | undefined
    record: (elements: Iterable<Element>, options: PluginDOMRecordOptions) => PluginDOMElement[]
    listen: (target: Element, listenerId: PluginGivenId, eventType: string) => void
    stopListening: (listenerId: PluginGivenId) => void
}

export type DOMAction = (target: Element, params: PluginDOMActionParams, page: PageOfPlugin) => unknown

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
