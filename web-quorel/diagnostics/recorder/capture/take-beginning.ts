/**
 * Returns only the first items and members of a value, enough for a JSON preview of `length` characters. Converting a
 * large response, such as the anime library, completely would take too long.
 */
export function takeBeginning(value: unknown, length: number): unknown {
    let left = length

    function take(part: unknown): unknown {
        if (typeof part !== "object" || part === null || "toJSON" in part) {
            left -= typeof part === "string" ? part.length : 1
            return part
        }
        if (!Array.isArray(part)) return takeMembers(part)
        const items: unknown[] = []
        for (const item of part) {
            if (left <= 0) break
            items.push(take(item))
        }
        return items
    }

    function takeMembers(part: object): object {
        const members: { [name: string]: unknown } = {}
        for (const name in part) {
            if (left <= 0) break
            left -= name.length
            members[name] = take((part as { [name: string]: unknown })[name])
        }
        return members
    }

    return take(value)
}
