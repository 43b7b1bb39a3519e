import { isAllowedAttribute, isAllowedProperty, listFrameRights, sanitizeMarkup } from "@/ui/foundation/sanitize-markup"
import { type DOMAction, getInlineStyle, type PluginPageAccess, readProperty, toStyleName } from "./dom-action"
import { describeProperty } from "./dom-readings"
import { replaceContent, replaceElement } from "./moved-elements"
import { recordOriginalValue } from "./original-values"

const appendChild: DOMAction = (target, { childId }, page) => {
    const child = page.take(childId)
    if (child) target.append(child)
}

/** Actions that change an element. Most return nothing. Forbidden changes to attributes and properties throw. */
export const DOM_CHANGES: { [action: string]: DOMAction } = {
    setAttribute: (target, { name, value }) => {
        const text = String(value)
        if (wouldEscapeSandbox(target, name, text) || !isAllowedAttribute(target, name, text)) refuse(name)
        recordOriginalValue(target, "attribute", name, target.getAttribute(name))
        target.setAttribute(name, text)
        return true
    },
    removeAttribute: (target, { name }) => {
        if (wouldEscapeSandbox(target, name)) refuse(name)
        recordOriginalValue(target, "attribute", name, target.getAttribute(name))
        target.removeAttribute(name)
    },
    setProperty: (target, { name, value }, page) => {
        const setContent = CONTENT_PROPERTIES.get(name)
        // Plugins can't replace an element's methods or prototype, because the page itself calls these methods.
        const isMethod = name === "__proto__" || typeof readProperty(target, name) === "function"
        const isAllowed =
            !isMethod && !wouldEscapeSandbox(target, name, String(value)) && isAllowedProperty(target, name, value)
        if (!setContent && !isAllowed) refuse(name)
        recordOriginalValue(target, "property", name, describeProperty(target, name))
        if (setContent) setContent(target, String(value ?? ""), page)
        else Object.assign(target, { [name]: value })
    },

    setInnerHTML: (target, { html }, page) => setInnerHTML(target, html, page),
    setOuterHTML: (target, { html }, page) => setOuterHTML(target, html, page),
    setText: (target, { text }, page) => {
        recordOriginalValue(target, "text", "textContent", target.textContent)
        setText(target, text, page)
    },
    addClass: (target, { classNames }) => target.classList.add(...classNames),
    removeClass: (target, { classNames }) => target.classList.remove(...classNames),

    setStyle: (target, { property, value }) => setStyle(target, property, String(value ?? "")),
    removeStyle: (target, { property }) => setStyle(target, property, ""),
    setCssText: (target, { cssText }) => {
        const style = getInlineStyle(target)
        if (cssText) recordOriginalValue(target, "style", "cssText", style.cssText)
        style.cssText = cssText
    },

    appendChild,
    append: appendChild,
    removeChild: (target, { childId }, page) => {
        if (page.find(childId)?.parentNode === target) page.take(childId)?.remove()
    },
    before: (target, { siblingId }, page) => {
        const sibling = page.take(siblingId)
        if (sibling) target.before(sibling)
    },
    after: (target, { siblingId }, page) => {
        const sibling = page.take(siblingId)
        if (sibling) target.after(sibling)
    },
    remove: (target, _, page) => page.take(target.id)?.remove(),

    addEventListener: (target, { listenerId, event }, page) => page.listen(target, listenerId, event),
    removeEventListener: (_, { listenerId }, page) => page.stopListening(listenerId),

    setDataAttribute: (target, { key, value }) => {
        if (!(target instanceof HTMLElement)) return
        const name = `data-${key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`
        if (!isAllowedAttribute(target, name, String(value))) refuse(name)
        recordOriginalValue(target, "dataset", key, target.dataset[key])
        target.dataset[key] = String(value)
    },
    removeDataAttribute: (target, { key }) => {
        if (!(target instanceof HTMLElement)) return
        recordOriginalValue(target, "dataset", key, target.dataset[key])
        delete target.dataset[key]
    },
}

function setStyle(target: Element, property: string, value: string): void {
    const style = getInlineStyle(target)
    const name = toStyleName(property)
    recordOriginalValue(target, "style", property, style.getPropertyValue(name))
    style.setProperty(name, value)
}

type SetContent = (target: Element, content: string, page: PluginPageAccess) => void

const setText: SetContent = (target, text, page) => replaceContent(target, [document.createTextNode(text)], page)

const setInnerHTML: SetContent = (target, html, page) => replaceContent(target, sanitizeMarkup(html, target), page)

const setOuterHTML: SetContent = (target, html, page) => {
    if (target.parentElement) replaceElement(target, sanitizeMarkup(html, target.parentElement), page)
}

/** Properties that replace nodes. They aren't set directly, because React still uses the previous nodes. */
const CONTENT_PROPERTIES = new Map<string, SetContent>([
    ["innerHTML", setInnerHTML],
    ["outerHTML", setOuterHTML],
    ["textContent", setText],
    ["innerText", (target, text, page) => replaceContent(target, breakLines(text), page)],
    ["outerText", (target, text, page) => replaceElement(target, breakLines(text), page)],
])

/** Converts line breaks to `<br>` elements, as `innerText` does. */
function breakLines(text: string): ChildNode[] {
    return [...Object.assign(document.createElement("div"), { innerText: text }).childNodes]
}

/**
 * Whether a change would let an iframe escape its restrictions, by weakening its sandbox or by changing the document
 * that was set with `srcdoc`. A weaker sandbox would apply once the iframe reloads.
 */
function wouldEscapeSandbox(target: Element, name: string, sandbox?: string): boolean {
    // Only the desktop app supports this element. Its properties could open any page without a sandbox.
    if (target.localName === "webview") return true
    if (!target.hasAttribute(name)) return false
    if (name.toLowerCase() === "srcdoc") return true
    if (name.toLowerCase() !== "sandbox") return false
    const rights = listFrameRights(target.getAttribute(name))
    return sandbox === undefined || !listFrameRights(sandbox).every((right) => rights.includes(right))
}

function refuse(name: string): never {
    throw new Error(`Plugins can't change ${name} like this`)
}
