import DOMPurify from "dompurify"

const purifier = DOMPurify(window)

const ADDRESS_ATTRIBUTES = new Set([
    "action",
    "background",
    "cite",
    "data",
    "formaction",
    "href",
    "ping",
    "poster",
    "src",
    "xlink:href",
])

/** Scripts, and what lifts an element above all others. */
const REFUSED_ATTRIBUTES = /^(on.*|srcdoc|popover|command)$/

purifier.addHook("uponSanitizeAttribute", (_, attribute) => {
    if (REFUSED_ATTRIBUTES.test(attribute.attrName)) attribute.keepAttr = false
    else if (ADDRESS_ATTRIBUTES.has(attribute.attrName)) attribute.allowedAttributes[attribute.attrName] = true
    else attribute.forceKeepAttr = true
})

/**
 * Markup from outside that becomes part of the page: all of it but scripts. The element tells where it goes, since rows
 * of a table, say, are read as such only inside one. Nothing runs or loads before the nodes are in the page.
 */
export function sanitizeMarkup(markup: string, parent: Element): ChildNode[] {
    const { root, copy } = placeCopy(parent)
    copy.innerHTML = markup
    sanitize(root)
    if (!root.contains(copy)) throw new Error(`A ${parent.localName} takes no markup`)
    return [...copy.childNodes].map((node) => document.importNode(node, true))
}

/** Whether markup may hold such an element. Throws when no element can have that name. */
export function isAllowedTag(tagName: string): boolean {
    const { root, copy } = placeCopy(document.createElement(tagName))
    sanitize(root)
    return root.contains(copy)
}

/** Whether the attribute would stay if the element came as markup. Throws when no attribute can have that name. */
export function isAllowedAttribute(element: Element, name: string, value: string): boolean {
    const { root, copy } = placeCopy(element)
    copy.setAttribute(name, value)
    sanitize(root)
    return root.contains(copy) && copy.hasAttribute(name)
}

/** Many properties write attributes, some in roundabout ways: a link's `protocol` changes its `href`. */
export function isAllowedProperty(element: Element, name: string, value: unknown): boolean {
    const { copy } = placeCopy(element)
    for (const attribute of element.attributes) copy.setAttributeNode(attribute.cloneNode() as Attr)
    Object.assign(copy, { [name]: value })
    return [...copy.attributes].every(
        (attribute) =>
            attribute.value === element.getAttribute(attribute.name) ||
            isAllowedAttribute(element, attribute.name, attribute.value),
    )
}

function sanitize(root: Element): void {
    purifier.sanitize(root, {
        IN_PLACE: true,
        // Names such as "title" are no danger here.
        SANITIZE_DOM: false,
        WHOLE_DOCUMENT: true,
        ADD_TAGS: ["iframe", "link"],
        ALLOW_UNKNOWN_PROTOCOLS: true,
        CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /./, attributeNameCheck: /./ },
    })
}

/** An empty copy in a document that runs and loads nothing, below a root that is always allowed. */
function placeCopy(element: Element): { root: Element; copy: Element } {
    const inert = document.implementation.createHTMLDocument()
    const base = inert.createElement("base")
    base.href = document.baseURI
    inert.head.append(base)

    const root = inert.createElement("div")
    const copy = inert.createElementNS(element.namespaceURI, element.localName)
    const frame = element.closest("svg, math")
    if (frame && frame !== element && frame.namespaceURI === element.namespaceURI) {
        const outer = inert.createElementNS(frame.namespaceURI, frame.localName)
        outer.append(copy)
        root.append(outer)
    } else root.append(copy)
    return { root, copy }
}
