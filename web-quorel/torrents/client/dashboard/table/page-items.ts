export type PageItem = number | "gap-before" | "gap-after"

/** The pages that can be chosen directly: the first, the last, and those around the current one. */
export function pageItems(current: number, count: number): PageItem[] {
    if (count <= 5) return Array.from({ length: count }, (_, index) => index + 1)
    if (current <= 3) return [1, 2, 3, 4, "gap-after", count]
    if (current >= count - 2) return [1, "gap-before", count - 3, count - 2, count - 1, count]
    return [1, "gap-before", current - 1, current, current + 1, "gap-after", count]
}
