/** The text of a member that should be one; documents from elsewhere may hold anything. */
export function getMemberText(value: unknown): string {
    if (value === undefined || value === null) return ""
    return typeof value === "object" ? JSON.stringify(value) : String(value)
}
