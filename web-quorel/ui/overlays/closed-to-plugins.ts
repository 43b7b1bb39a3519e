import { CLOSED_TO_PLUGINS, SECRET_MARK } from "@/core/browser/closed-elements"

const STYLE_SHEETS = "style, link[rel~=stylesheet]"

/** Elements that plugins brought or changed, style sheets among them. */
const outsideElements = new WeakSet<Element>()

export function noteOutsideElements(elements: Iterable<Element>): void {
    for (const element of elements) outsideElements.add(element)
}

/**
 * Questions to the user, and fields with a secret. While a question is open, plugins can't get at what could change its
 * looks either: their style sheets, and the elements from which it inherits.
 */
export function isClosedToPlugins(element: Element): boolean {
    if (element.closest(`[${CLOSED_TO_PLUGINS}], [${SECRET_MARK}]`)) return true
    return element.matches(`${STYLE_SHEETS}, html, body`) && document.querySelector(`[${CLOSED_TO_PLUGINS}]`) !== null
}

let suspensions = 0
let restoreStyles: (() => void)[] = []

/** Takes the styles of plugins out of force that a question would feel, until everybody who has asked for it is done. */
export function suspendOutsideStyles(): () => void {
    if (suspensions++ === 0) restoreStyles = [suspendStyleSheets(), ...suspendInheritedStyles()]
    return () => {
        if (--suspensions === 0) for (const restore of restoreStyles) restore()
    }
}

/** Those that come meanwhile, too. */
function suspendStyleSheets(): () => void {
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

function suspendInheritedStyles(): (() => void)[] {
    const changedRoots = [document.documentElement, document.body].filter((root) => outsideElements.has(root))
    return changedRoots.map(({ style }) => {
        const suspended = [...style]
            // Open dialogs themselves keep the pointer off the page by this.
            .filter((name) => name !== "pointer-events")
            .map((name) => [name, style.getPropertyValue(name), style.getPropertyPriority(name)] as const)
        for (const [name] of suspended) style.removeProperty(name)
        return () => {
            for (const declaration of suspended) style.setProperty(...declaration)
        }
    })
}
