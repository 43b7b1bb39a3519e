import { isRecord } from "@/core/state/stored-values"

export type OriginalValueKind = "attribute" | "text" | "property" | "style" | "dataset"

/** Notes in the element itself what a plugin's first change of a value replaces. Plugins read it there. */
export function recordOriginalValue(element: Element, kind: OriginalValueKind, name: string, value: unknown): void {
    if (!name || !(element instanceof HTMLElement)) return
    const originals = readOriginals(element.dataset.original)
    const ofKind = originals[kind]
    const known = isRecord(ofKind) ? ofKind : {}
    if (!Object.hasOwn(known, name)) known[name] = toJsonForm(value)
    element.dataset.original = JSON.stringify({ ...originals, [kind]: known })
}

function readOriginals(text = "{}"): Record<string, unknown> {
    try {
        const originals: unknown = JSON.parse(text)
        return isRecord(originals) ? originals : {}
    } catch {
        return {}
    }
}

/** As the value arrives at a plugin. Nothing for what JSON can't hold: functions, say, or elements. */
export function toJsonForm(value: unknown): unknown {
    try {
        return JSON.parse(JSON.stringify(value))
    } catch {
        return undefined
    }
}
