import { parseJson } from "@/core/browser/parse-json"
import { isRecord } from "@/core/state/stored-values"
import { toStyleName } from "./dom-action"

/**
 * Notes in the element itself what a plugin's first change of a value replaces. Plugins read it there to undo their
 * changes.
 */
export function recordOriginalValue(
    element: Element,
    kind: "attribute" | "text" | "property" | "style" | "dataset",
    name: string,
    value: unknown,
): void {
    if (!name || !(element instanceof HTMLElement)) return
    const isBody = element === document.body
    if (isBody && kind === "style" && toStyleName(name) === PASSING_STYLE) return
    const originals = readOriginals(element.dataset.original)
    const known = isRecord(originals[kind]) ? originals[kind] : {}
    if (!Object.hasOwn(known, name)) known[name] = isBody && isStyleText(name) ? withoutPassingStyle(value) : value
    const text = JSON.stringify({ ...originals, [kind]: known })
    // Writing the same again would call plugins that watch the element, and may change it then.
    if (text !== element.dataset.original) element.dataset.original = text
}

function readOriginals(text = "{}"): Record<string, unknown> {
    const originals = parseJson(text)
    return isRecord(originals) ? originals : {}
}

/** Open dialogs keep the pointer off the page by this style of the body. Restored later, it would stay off. */
const PASSING_STYLE = "pointer-events"

function isStyleText(name: string): boolean {
    return ["style", "csstext"].includes(name.toLowerCase())
}

function withoutPassingStyle(text: unknown): string {
    const { style } = document.createElement("div")
    style.cssText = String(text ?? "")
    style.removeProperty(PASSING_STYLE)
    return style.cssText
}
