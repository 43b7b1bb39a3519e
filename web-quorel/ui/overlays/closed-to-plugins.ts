/** Marks the questions what plugins may do, while they are open. */
export const CLOSED_TO_PLUGINS = "data-closed-to-plugins"

const STYLE_SHEETS = "style, link[rel~=stylesheet]"

/** Elements that plugins brought or changed, style sheets among them. */
const outsideElements = new WeakSet<Element>()

export function noteOutsideElements(elements: Iterable<Element>): void {
    for (const element of elements) outsideElements.add(element)
}

/** While a question is open, plugins can't get at their style sheets either, which could change what it says. */
export function isClosedToPlugins(element: Element): boolean {
    if (element.closest(`[${CLOSED_TO_PLUGINS}]`)) return true
    return element.matches(STYLE_SHEETS) && document.querySelector(`[${CLOSED_TO_PLUGINS}]`) !== null
}

/** Takes the style sheets of plugins out of force, also those that come meanwhile. */
export function suspendOutsideStyles(): () => void {
    const suspended = new Set<HTMLStyleElement | HTMLLinkElement>()

    function suspend(): void {
        for (const sheet of document.querySelectorAll<HTMLStyleElement | HTMLLinkElement>(STYLE_SHEETS)) {
            if (sheet.disabled || !outsideElements.has(sheet)) continue
            sheet.disabled = true
            suspended.add(sheet)
        }
    }

    const observer = new MutationObserver(suspend)
    observer.observe(document, { subtree: true, childList: true, characterData: true })
    suspend()
    return () => {
        observer.disconnect()
        for (const sheet of suspended) sheet.disabled = false
    }
}
