/**
 * Converts text to lower case and a single encoding, so that equal texts match. For example, macOS may store the letter
 * "ō" as two characters.
 */
export function toComparable(text: string | null | undefined): string {
    return (text ?? "").toLowerCase().normalize()
}
