/** Returns a count with its noun, such as "1 file" or "2 files". */
export function countOf(count: number, what: string): string {
    return `${count} ${what}${count === 1 ? "" : "s"}`
}
