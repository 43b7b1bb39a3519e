/** Splits a comma-separated list that the user entered. */
export function splitList(text: string): string[] {
    return text
        .split(",")
        .map((item) => item.trim())
        .filter(Boolean)
}
