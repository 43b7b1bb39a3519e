import { parseJson } from "@/core/browser/parse-json"
import { isRecord } from "@/core/state/stored-values"
import { toStyleName } from "./dom-action"

/**
 * Records, in the element's `data-original` attribute, the value that a plugin's first change replaces. Plugins read
 * this attribute to undo their changes.
 */
export function recordOriginalValue(
    element: Element,
    kind: "attribute" | "text" | "property" | "style" | "dataset",
    name: string,
    value: unknown,
): void {
    if (!name || !(element instanceof HTMLElement)) return
    const isBody = element === document.body
    if (isBody && kind === "style" && toStyleName(name) === DIALOG_STYLE) return
    const originals = readOriginals(element.dataset.original)
    const known = isRecord(originals[kind]) ? originals[kind] : {}
    if (!Object.hasOwn(known, name)) known[name] = isBody && isStyleText(name) ? withoutDialogStyle(value) : value
    const text = JSON.stringify({ ...originals, [kind]: known })
    // Don't write an unchanged text: it would notify plugins that observe the element, and these might change the
    // element again.
    if (text !== element.dataset.original) element.dataset.original = text
}

function readOriginals(text = "{}"): Record<string, unknown> {
    const originals = parseJson(text)
    return isRecord(originals) ? originals : {}
}

/**
 * Open dialogs set this style on the body to disable the page behind them. If a plugin restored it later, the page
 * would stay disabled.
 */
const DIALOG_STYLE = "pointer-events"

function isStyleText(name: string): boolean {
    return ["style", "csstext"].includes(name.toLowerCase())
}

function withoutDialogStyle(text: unknown): string {
    const { style } = document.createElement("div")
    style.cssText = String(text ?? "")
    style.removeProperty(DIALOG_STYLE)
    return style.cssText
}
