/**
 * Converts text to lower case and a single encoding, so that equal texts match. For example, macOS may store the letter
 * "ō" as two characters.
 */
export function toComparable(text: string | null | undefined): string {
    return (text ?? "").toLowerCase().normalize()
}

/**
 * Like `toComparable`, for searching titles. Also treats all kinds of apostrophes as equal, because many titles contain
 * "’", which keyboards don't have.
 */
export function toSearchable(text: string | null | undefined): string {
    return toComparable(text).replace(/[`´‘’]/g, "'")
}
