import DOMPurify from "dompurify"
import { CLOSED_TO_PLUGINS, SECRET_MARK } from "@/core/browser/closed-elements"
import { isAllowedLinkUrl } from "@/ui/foundation/allowed-link-url"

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

/**
 * Attributes that plugins can't set: those that contain scripts, those that can show an element above all others, and
 * the client's own markers for elements that plugins can't access.
 */
const REFUSED_ATTRIBUTES = new RegExp(`^(on.*|srcdoc|popover|command|${CLOSED_TO_PLUGINS}|${SECRET_MARK})$`)

/** Attributes that can shadow a member of `document`: with a form named "body", `document.body` returns the form. */
const DOCUMENT_NAMES = [
    { elements: new Set(["form", "img", "iframe"]), attribute: "name" },
    { elements: new Set(["img"]), attribute: "id" },
]
const emptyDocument = document.implementation.createHTMLDocument()

/** All `sandbox` permissions except those to open windows, start other programs or navigate the client's window. */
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
    if (isRefused || (isLink(element, attrName) && !isAllowedLinkUrl(attrValue))) attribute.keepAttr = false
    else if (ADDRESS_ATTRIBUTES.has(attrName)) attribute.allowedAttributes[attrName] = true
    else attribute.forceKeepAttr = true
})

/**
 * Parses a plugin's markup and removes scripts and other refused parts. `parent` is the element that will contain the
 * nodes: some tags, such as table rows, are parsed correctly only inside the right parent. Nothing runs or loads while
 * the markup is parsed.
 */
export function sanitizeMarkup(markup: string, parent: Element): ChildNode[] {
    const { root, copy } = placeCopy(parent)
    copy.innerHTML = markup
    sanitize(root)
    if (!root.contains(copy) || [...copy.children].some(isHtmlHeadOrBody))
        throw new Error(`Plugins can't add this markup to a ${parent.localName}`)
    return [...copy.childNodes].map((node) => document.importNode(node, true))
}

/** Creates an element with the same restrictions as `sanitizeMarkup`. Throws if plugins can't create this tag. */
export function createSafeElement(tagName: string): Element {
    const { root, copy } = placeCopy(document.createElement(tagName))
    sanitize(root)
    if (!root.contains(copy) || isHtmlHeadOrBody(copy)) throw new Error(`Plugins can't create a ${tagName}`)
    return document.importNode(copy)
}

/** Whether `sanitizeMarkup` would keep the attribute. Throws if the name isn't a valid attribute name. */
export function isAllowedAttribute(element: Element, name: string, value: string): boolean {
    const { root, copy } = placeCopy(element)
    copy.setAttribute(name, value)
    sanitize(root)
    return root.contains(copy) && copy.hasAttribute(name)
}

/**
 * Whether a plugin may set the property. Many properties change attributes, some indirectly: a link's `protocol`
 * changes its `href`. All changed attributes must be allowed.
 */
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

/**
 * Whether the element is `html`, `head` or `body`. Plugins can't add these: a page has one of each, and permission
 * dialogs open in the first `body`.
 */
function isHtmlHeadOrBody({ localName }: Element): boolean {
    return ["html", "head", "body"].includes(localName)
}

/** Returns the permissions listed in an iframe's `sandbox` attribute. */
export function listFrameRights(sandbox: string | null): string[] {
    return (sandbox ?? "").toLowerCase().split(/\s+/).filter(Boolean)
}

/**
 * Whether the attribute contains a URL that the user can navigate to. Style sheets and some SVG elements also have an
 * `href`, but only load resources.
 */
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
        // `hidesDocumentMember` already refuses names that would shadow members of `document`. DOMPurify's own check
        // would also remove harmless ones, such as the ID "title".
        SANITIZE_DOM: false,
        WHOLE_DOCUMENT: true,
        ADD_TAGS: ["iframe", "link"],
        ALLOW_UNKNOWN_PROTOCOLS: true,
        CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /./, attributeNameCheck: /./ },
    })
}

/**
 * Creates an empty copy of the element in an inert document, where no scripts run and nothing loads. The returned
 * `root` is a `div` around the copy, because DOMPurify throws if the root itself isn't allowed.
 */
function placeCopy(element: Element): { root: Element; copy: Element } {
    const inert = document.implementation.createHTMLDocument()
    const base = inert.createElement("base")
    base.href = document.baseURI
    inert.head.append(base)

    const root = inert.createElement("div")
    const copy = inert.createElementNS(element.namespaceURI, element.localName)
    const svgOrMath = element.closest("svg, math")
    if (svgOrMath && svgOrMath !== element && svgOrMath.namespaceURI === element.namespaceURI) {
        const outer = inert.createElementNS(svgOrMath.namespaceURI, svgOrMath.localName)
        outer.append(copy)
        root.append(outer)
    } else root.append(copy)
    return { root, copy }
}
