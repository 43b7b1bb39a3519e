import { parseJson } from "@/core/browser/parse-json"

/**
 * Formats JSON with line breaks. JSON inside a JSON string is also formatted, because the recorder stores the bodies of
 * `XMLHttpRequest`s as JSON strings.
 */
export function prettyJsonText(text: string): string {
    const value = parseJson(text)
    if (value === undefined) return text
    const inner = typeof value === "string" ? parseJson(value) : undefined
    return JSON.stringify(typeof inner === "object" && inner !== null ? inner : value, null, 2)
}
