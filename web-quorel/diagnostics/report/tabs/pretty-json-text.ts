/** JSON with line breaks. A text within JSON that is itself JSON counts as that, as bodies of requests are written. */
export function prettyJsonText(text: string): string {
    const value = parse(text)
    if (value === undefined) return text
    const inner = typeof value === "string" ? parse(value) : undefined
    return JSON.stringify(typeof inner === "object" && inner !== null ? inner : value, null, 2)
}

function parse(text: string): unknown {
    try {
        return JSON.parse(text)
    } catch {
        return undefined
    }
}
