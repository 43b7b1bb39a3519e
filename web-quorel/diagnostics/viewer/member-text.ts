/** Converts a member that should be a text, because files may contain any type of value. */
export function getMemberText(value: unknown): string {
    if (value === undefined || value === null) return ""
    return typeof value === "object" ? JSON.stringify(value) : String(value)
}
