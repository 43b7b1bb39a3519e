import DOMPurify from "dompurify"
import { CLOSED_TO_PLUGINS, SECRET_MARK } from "@/core/browser/closed-elements"
import { isLinkAddress } from "@/ui/foundation/link-address"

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

/** Scripts, what lifts an element above all others, and the client's own marks. */
const REFUSED_ATTRIBUTES = new RegExp(`^(on.*|srcdoc|popover|command|${CLOSED_TO_PLUGINS}|${SECRET_MARK})$`)

/** By these, an element takes the place of a document's member of that name: a form named "body" that of the body. */
const DOCUMENT_NAMES = [
    { elements: new Set(["form", "img", "iframe"]), attribute: "name" },
    { elements: new Set(["img"]), attribute: "id" },
]
const emptyDocument = document.implementation.createHTMLDocument()

/** All but to open windows or programs, and to lead the client's own window elsewhere. */
const FRAME_RIGHTS = [
    "allow-downloads",
    "allow-forms",
    "allow-modals",
    "allow-orientation-lock",
    "allow-pointer-lock",
    "allow-presentation",
    "allow-same-origin",
    "allow-scripts",
    "allow-storage-access-by-user-activation",
]

purifier.addHook("afterSanitizeAttributes", (element) => {
    if (element.localName !== "iframe") return
    const rights = element.hasAttribute("sandbox") ? listFrameRights(element.getAttribute("sandbox")) : FRAME_RIGHTS
    element.setAttribute("sandbox", rights.filter((right) => FRAME_RIGHTS.includes(right)).join(" "))
})

purifier.addHook("uponSanitizeAttribute", (element, attribute) => {
    const { attrName, attrValue } = attribute
    const isRefused = REFUSED_ATTRIBUTES.test(attrName) || hidesDocumentMember(element, attrName, attrValue)
    if (isRefused || (isLink(element, attrName) && !isLinkAddress(attrValue))) attribute.keepAttr = false
    else if (ADDRESS_ATTRIBUTES.has(attrName)) attribute.allowedAttributes[attrName] = true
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
    if (!root.contains(copy) || [...copy.children].some(isPageFrame))
        throw new Error(`A ${parent.localName} takes no markup`)
    return [...copy.childNodes].map((node) => document.importNode(node, true))
}

/** The element as it would come as markup. Throws when markup can't hold it. */
export function createSafeElement(tagName: string): Element {
    const { root, copy } = placeCopy(document.createElement(tagName))
    sanitize(root)
    if (!root.contains(copy) || isPageFrame(copy)) throw new Error(`Plugins can't create a ${tagName}`)
    return document.importNode(copy)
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

/** A page has one of each, and shows its questions in the first body. */
function isPageFrame({ localName }: Element): boolean {
    return ["html", "head", "body"].includes(localName)
}

/** What the `sandbox` of a frame allows. */
export function listFrameRights(sandbox: string | null): string[] {
    return (sandbox ?? "").toLowerCase().split(/\s+/).filter(Boolean)
}

/** Style sheets and the parts of drawings have a `href`, too. */
function isLink(element: Element, attributeName: string): boolean {
    if (attributeName === "action" || attributeName === "formaction") return true
    return (element.localName === "a" || element.localName === "area") && attributeName.endsWith("href")
}

function hidesDocumentMember({ localName }: Element, attributeName: string, value: string): boolean {
    const isNamed = DOCUMENT_NAMES.some(
        ({ elements, attribute }) => attribute === attributeName && elements.has(localName),
    )
    return isNamed && value in emptyDocument
}

function sanitize(root: Element): void {
    purifier.sanitize(root, {
        IN_PLACE: true,
        // Ours are refused above. Others, such as the id "title", are no danger here.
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
