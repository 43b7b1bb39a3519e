/** What the user wrote in order, parted by commas. */
export function splitList(text: string): string[] {
    return text
        .split(",")
        .map((item) => item.trim())
        .filter(Boolean)
}
