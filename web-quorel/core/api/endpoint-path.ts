export type PathValue = string | number | null | undefined

/** One value for each placeholder of a path, in their order. */
export type PathValues<Path> = Path extends `${string}{${string}}${infer Rest}`
    ? [value: PathValue, ...PathValues<Rest>]
    : []

const PLACEHOLDER = /\{\w+\}/g

export function countPlaceholders(path: string): number {
    return path.match(PLACEHOLDER)?.length ?? 0
}

/** Puts each value into its segment. A placeholder without a usable value stays; the request layer refuses it. */
export function fillPath(path: string, ...values: PathValue[]): string {
    const remaining = [...values]
    return path.replace(PLACEHOLDER, (placeholder) => toSegment(remaining.shift()) ?? placeholder)
}

/** "." and ".." would lead to another path, percent-encoded or not. */
function toSegment(value: PathValue): string | undefined {
    if (!value || value === "." || value === "..") return undefined
    return encodeURIComponent(value)
}

export function isUnfilled(endpoint: string): boolean {
    const [path = ""] = endpoint.split("?")
    return countPlaceholders(path) > 0
}
