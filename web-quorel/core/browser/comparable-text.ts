/** What texts are compared by: letter case aside, and whether "ō" is stored as one character or, as macOS may, as two. */
export function toComparable(text: string | null | undefined): string {
    return (text ?? "").toLowerCase().normalize()
}
