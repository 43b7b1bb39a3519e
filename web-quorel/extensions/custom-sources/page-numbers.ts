/** The pages that the bar offers; undefined stands for a gap. */
export function listPageNumbers(page: number, total: number): (number | undefined)[] {
    if (total <= 5) return Array.from({ length: total }, (_, index) => index + 1)
    if (page <= 3) return [1, 2, 3, 4, undefined, total]
    if (page >= total - 2) return [1, undefined, total - 3, total - 2, total - 1, total]
    return [1, undefined, page - 1, page, page + 1, undefined, total]
}
