import type { PluginDefinedId } from "@/core/records/plugin-defined-id"
import type { PluginDOMActionParams, PluginDOMElement, PluginDOMRecordOptions } from "@/core/records/plugin-dom"

/** Operations on the page that actions need in addition to their target element. */
export interface PluginPageAccess {
    find: (id: string) => Element | undefined
    /** Like `find`, but for an element that will be moved or removed. Marks its position first. */
    take: (id: string) => Element | undefined
    record: (elements: Iterable<Element>, options: PluginDOMRecordOptions) => PluginDOMElement[]
    listen: (target: Element, listenerId: PluginDefinedId, eventType: string) => void
    stopListening: (listenerId: PluginDefinedId) => void
}

export type DOMAction = (target: Element, params: PluginDOMActionParams, page: PluginPageAccess) => unknown

export function readProperty(target: Element, name: string): unknown {
    return (target as unknown as Record<string, unknown>)[name]
}

export function getInlineStyle(target: Element): CSSStyleDeclaration {
    return (target as HTMLElement | SVGElement).style
}

/** Returns the CSS name of a property. Plugins also use JavaScript names, such as "backgroundColor". */
export function toStyleName(property: string): string {
    return property.startsWith("--") ? property : property.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)
}
