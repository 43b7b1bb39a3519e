import { type DOMAction, getInlineStyle, readProperty, toStyleName } from "./dom-action"
import { listAttributes, readMarkup } from "./dom-records"

/** What plugins can ask of an element. */
export const DOM_READINGS: { [action: string]: DOMAction } = {
    getAttribute: (target, { name }) => target.getAttribute(name),
    getAttributes: listAttributes,
    hasAttribute: (target, { name }) => target.hasAttribute(name),
    getText: (target) => target.textContent,
    getProperty: (target, { name }) =>
        name === "innerHTML" || name === "outerHTML"
            ? readMarkup(target, name)
            : toJsonForm(readProperty(target, name)),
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

/** As the value arrives at a plugin. Nothing for what JSON can't hold: functions, say, or elements. */
function toJsonForm(value: unknown): unknown {
    try {
        return JSON.parse(JSON.stringify(value))
    } catch {
        return undefined
    }
}
