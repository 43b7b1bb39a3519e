/** Converts a value to a string. Files may contain values of any type where a string is expected. */
export function getMemberText(value: unknown): string {
    if (value === undefined || value === null) return ""
    return typeof value === "object" ? JSON.stringify(value) : String(value)
}
