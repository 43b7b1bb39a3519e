/** Converts a value that should be a string, because files may contain values of any type. */
export function getMemberText(value: unknown): string {
    if (value === undefined || value === null) return ""
    return typeof value === "object" ? JSON.stringify(value) : String(value)
}
