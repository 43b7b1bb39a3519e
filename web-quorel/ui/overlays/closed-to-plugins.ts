import { CLOSED_TO_PLUGINS, SECRET_MARK } from "@/core/browser/closed-elements"
import { hasChangedValues, suspendChangedValues } from "@/ui/overlays/changed-values"

const STYLE_SHEETS = "style, link[rel~=stylesheet]"

/** What plugins have brought: style sheets among it, and texts in those of the client. */
const outsideNodes = new WeakSet<Node>()

export function noteOutsideNodes(nodes: Iterable<Node>): void {
    for (const node of nodes) outsideNodes.add(node)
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
    if (suspensions++ === 0)
        restoreStyles = [suspendStyleSheets(), ...[document.documentElement, document.body].map(suspendChangedValues)]
    return () => {
        if (--suspensions === 0) for (const restore of restoreStyles) restore()
    }
}

/** Those that come meanwhile, too. */
function suspendStyleSheets(): () => void {
    const suspended = new Set<HTMLStyleElement | HTMLLinkElement>()

    function suspend(): void {
        for (const sheet of document.querySelectorAll<HTMLStyleElement | HTMLLinkElement>(STYLE_SHEETS)) {
            if (sheet.disabled || !isFromOutside(sheet)) continue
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

function isFromOutside(sheet: Element): boolean {
    return [sheet, ...sheet.childNodes].some((node) => outsideNodes.has(node)) || hasChangedValues(sheet)
}
