import type { PluginDOMElement, PluginDOMEventRecord, PluginDOMRecordOptions } from "@/core/records/plugin-dom"

/** Describes an element for a plugin. Ids are assigned first, so that the markup already contains them. */
export function recordElement(
    element: Element,
    getOrAssignElementId: (element: Element) => string,
    { withInnerHTML, withOuterHTML, identifyChildren }: PluginDOMRecordOptions = {},
): PluginDOMElement {
    const id = getOrAssignElementId(element)
    if (identifyChildren) {
        for (const child of element.querySelectorAll(":not([id]), [id='']")) getOrAssignElementId(child)
    }
    return {
        id,
        tagName: element.tagName.toLowerCase(),
        attributes: { ...listAttributes(element), ...listData(element), id },
        ...(withInnerHTML && { innerHTML: readMarkup(element, "innerHTML") }),
        ...(withOuterHTML && { outerHTML: readMarkup(element, "outerHTML") }),
        children: [],
    }
}

/**
 * Returns an element's markup without the comments that mark plugins' changes, because plugins may compare the markup
 * with what they wrote.
 */
export function readMarkup(element: Element, part: "innerHTML" | "outerHTML"): string {
    return element[part].replaceAll("<!---->", "")
}

export function listAttributes(element: Element): { [name: string]: string } {
    return Object.fromEntries(Array.from(element.attributes, ({ name, value }) => [name, value]))
}

/**
 * Returns the data attributes with camel-case names, which some plugins use: "data-mediaId" instead of "data-media-id".
 */
function listData(element: Element): { [name: string]: string } {
    if (!(element instanceof HTMLElement)) return {}
    return Object.fromEntries(Object.entries(element.dataset).map(([key, value = ""]) => [`data-${key}`, value]))
}

export function recordEvent(event: Event): PluginDOMEventRecord {
    const { type, bubbles, cancelable, composed, timeStamp } = event
    const record = { type, bubbles, cancelable, composed, timeStamp }
    if (event instanceof MouseEvent) {
        const { clientX, clientY, screenX, screenY, button, buttons } = event
        return { ...record, clientX, clientY, screenX, screenY, button, buttons, ...listModifiers(event) }
    }
    if (event instanceof KeyboardEvent) {
        const { key, code, location, repeat } = event
        return { ...record, key, code, location, repeat, ...listModifiers(event) }
    }
    return record
}

function listModifiers({ altKey, ctrlKey, shiftKey, metaKey }: MouseEvent | KeyboardEvent) {
    return { altKey, ctrlKey, shiftKey, metaKey }
}
