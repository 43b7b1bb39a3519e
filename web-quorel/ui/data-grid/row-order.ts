/** Compares numbers in strings by their value, so that chapter 9 comes before chapter 10. */
const textOrder = new Intl.Collator(undefined, { numeric: true, sensitivity: "base" })

/** Compares two cell values for sorting. Null comes first. Undefined values are sorted by TanStack Table itself. */
export function compareValues(a: unknown, b: unknown): number {
    if (a === b) return 0
    if (a == null) return b == null ? 0 : -1
    if (b == null) return 1
    if (typeof a === "string" && typeof b === "string") return textOrder.compare(a, b)
    if (typeof a === "string" || typeof b === "string") return textOrder.compare(String(a), String(b))
    return Number(a) - Number(b) || 0
}
