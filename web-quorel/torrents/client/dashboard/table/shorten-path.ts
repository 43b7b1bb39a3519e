/**
 * Replaces the middle of paths that are longer than `maxLength` with "...". The result can still be longer than
 * `maxLength`.
 */
export function shortenPath(path: string | null | undefined, maxLength = 35): string {
    if (!path) return ""
    const bare = path.length > 1 ? path.replace(/[/\\]$/, "") : path
    if (bare.length <= maxLength) return path

    const separator = bare.includes("\\") ? "\\" : "/"
    const segments = bare.split(separator)
    if (segments.length <= 3) {
        const endLength = Math.floor(maxLength / 2) - 2
        return `${bare.slice(0, endLength)}...${bare.slice(-endLength)}`
    }

    const headLength = bare.startsWith(separator) ? 2 : 1
    const start = [...segments.slice(0, headLength), "..."].join(separator)
    const shorten = (firstKept: number) => [start, ...segments.slice(firstKept)].join(separator)
    let firstKept = segments.length - 1
    while (firstKept > headLength && shorten(firstKept - 1).length <= maxLength) firstKept--
    return shorten(firstKept)
}
