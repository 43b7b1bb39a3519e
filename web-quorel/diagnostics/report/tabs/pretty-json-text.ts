import { parseJson } from "@/core/browser/parse-json"

/** JSON with line breaks. A text within JSON that is itself JSON counts as that, as bodies of requests are written. */
export function prettyJsonText(text: string): string {
    const value = parseJson(text)
    if (value === undefined) return text
    const inner = typeof value === "string" ? parseJson(value) : undefined
    return JSON.stringify(typeof inner === "object" && inner !== null ? inner : value, null, 2)
}
