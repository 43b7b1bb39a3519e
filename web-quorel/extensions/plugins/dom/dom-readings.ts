import { type DOMAction, getInlineStyle, readProperty, toStyleName } from "./dom-action"
import { listAttributes, readMarkup } from "./dom-records"

export const DOM_READINGS: { [action: string]: DOMAction } = {
    getAttribute: (target, { name }) => target.getAttribute(name),
    getAttributes: listAttributes,
    hasAttribute: (target, { name }) => target.hasAttribute(name),
    getText: (target) => target.textContent,
    getProperty: (target, { name }) => describeProperty(target, name),
    hasClass: (target, { className }) => target.classList.contains(className),

    getStyle: (target, { property }) => {
        const style = getInlineStyle(target)
        if (property) return style.getPropertyValue(toStyleName(property))
        return Object.fromEntries(Array.from(style, (name) => [name, style.getPropertyValue(name)]))
    },
    hasStyle: (target, { property }) => getInlineStyle(target).getPropertyValue(toStyleName(property)) !== "",
    getComputedStyle: (target, { property }) => getComputedStyle(target).getPropertyValue(toStyleName(property)),

    getParent: ({ parentElement }, options, page) => parentElement && page.record([parentElement], options)[0],
    getChildren: (target, options, page) => page.record(target.children, options),

    getDataAttribute: (target, { key }) => (target instanceof HTMLElement ? target.dataset[key] : null),
    getDataAttributes: listData,
    hasDataAttribute: (target, { key }) => Object.hasOwn(listData(target), key),
}

function listData(target: Element): DOMStringMap {
    return target instanceof HTMLElement ? { ...target.dataset } : {}
}

/**
 * Returns a property as a plugin receives it. Undefined for values that can't be converted to JSON, such as functions.
 */
export function describeProperty(target: Element, name: string): unknown {
    if (name === "innerHTML" || name === "outerHTML") return readMarkup(target, name)
    try {
        return JSON.parse(JSON.stringify(readProperty(target, name)))
    } catch {
        return undefined
    }
}
