export type PathValue = string | number | null | undefined

/** A value for each placeholder in a path, in order. */
export type PathValues<Path> = Path extends `${string}{${string}}${infer Rest}`
    ? [value: PathValue, ...PathValues<Rest>]
    : []

const PLACEHOLDER = /\{\w+\}/g

export function countPlaceholders(path: string): number {
    return path.match(PLACEHOLDER)?.length ?? 0
}

/**
 * Replaces each placeholder in a path with its value, encoded as a single path segment. Placeholders without a valid
 * value remain, and `tovFetch` then rejects the request.
 */
export function fillPath(path: string, ...values: PathValue[]): string {
    const remaining = [...values]
    return path.replace(PLACEHOLDER, (placeholder) => toSegment(remaining.shift()) ?? placeholder)
}

/** Rejects "." and "..", which would lead to another path even if they were percent-encoded. */
function toSegment(value: PathValue): string | undefined {
    if (!value || value === "." || value === "..") return undefined
    return encodeURIComponent(value)
}

export function isUnfilled(endpoint: string): boolean {
    const [path = ""] = endpoint.split("?")
    return countPlaceholders(path) > 0
}
