/**
 * Returns text for comparisons that ignore letter case and the encoding of letters such as "ō", which macOS may store
 * as two characters.
 */
export function toComparable(text: string | null | undefined): string {
    return (text ?? "").toLowerCase().normalize()
}
