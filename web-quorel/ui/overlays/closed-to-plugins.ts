import { CLOSED_TO_PLUGINS, SECRET_MARK } from "@/core/browser/closed-elements"
import { hasChangedValues, suspendChangedValues } from "@/ui/overlays/changed-values"

const STYLE_SHEETS = "style, link[rel~=stylesheet]"

/** Nodes that plugins have added, including style sheets and text nodes inside the client's style sheets. */
const pluginNodes = new WeakSet<Node>()

export function markPluginNodes(nodes: Iterable<Node>): void {
    for (const node of nodes) pluginNodes.add(node)
}

/**
 * Whether plugins have no access to the element. This applies to dialogs that ask for the user's consent
 * (`ConsentModal`) and to inputs for secrets. While such a dialog is open, it also applies to everything that could
 * change the dialog's appearance: all style sheets, `html` and `body`.
 */
export function isClosedToPlugins(element: Element): boolean {
    if (element.closest(`[${CLOSED_TO_PLUGINS}], [${SECRET_MARK}]`)) return true
    return element.matches(`${STYLE_SHEETS}, html, body`) && document.querySelector(`[${CLOSED_TO_PLUGINS}]`) !== null
}

let suspensions = 0
let restoreStyles: (() => void)[] = []

/**
 * Disables plugins' styles that could affect a `ConsentModal`: their style sheets and their changes to `html` and
 * `body`. The styles apply again once every caller has called the returned function.
 */
export function suspendPluginStyles(): () => void {
    if (suspensions++ === 0)
        restoreStyles = [suspendStyleSheets(), ...[document.documentElement, document.body].map(suspendChangedValues)]
    return () => {
        if (--suspensions === 0) for (const restore of restoreStyles) restore()
    }
}

/** Disables plugins' style sheets, including newly added ones, until the returned function is called. */
function suspendStyleSheets(): () => void {
    const suspended = new Set<HTMLStyleElement | HTMLLinkElement>()

    function suspend(): void {
        for (const sheet of document.querySelectorAll<HTMLStyleElement | HTMLLinkElement>(STYLE_SHEETS)) {
            if (sheet.disabled || !isFromPlugin(sheet)) continue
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

function isFromPlugin(sheet: Element): boolean {
    return [sheet, ...sheet.childNodes].some((node) => pluginNodes.has(node)) || hasChangedValues(sheet)
}
