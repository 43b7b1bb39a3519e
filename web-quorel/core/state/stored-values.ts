/**
 * Merges a stored value into the defaults, at every depth. Ignores stored values whose type differs from that of their
 * default. Keeps unknown members, because a later version may use them.
 */
export function overlayDefaults<Value>(initial: Value, stored: unknown): Value {
    if (!isRecord(initial)) return isSameType(initial, stored) ? stored : initial
    if (!isRecord(stored)) return initial
    const members = Object.entries(stored).map(([name, value]) => [
        name,
        Object.hasOwn(initial, name) ? overlayDefaults(initial[name], value) : value,
    ])
    return { ...initial, ...Object.fromEntries(members) }
}

/** Returns the members of a stored record whose values pass `fits`, or an empty record if `stored` isn't a record. */
export function pickMembers<Member>(
    stored: unknown,
    fits: (value: unknown) => value is Member,
): { [name: string]: Member } {
    const members = Object.entries(isRecord(stored) ? stored : {})
    return Object.fromEntries(members.filter((member): member is [string, Member] => fits(member[1])))
}

export function isRecord(value: unknown): value is Record<string, unknown> {
    return typeof value === "object" && value !== null && !Array.isArray(value)
}

export function isBoolean(value: unknown): value is boolean {
    return typeof value === "boolean"
}

export function isText(value: unknown): value is string {
    return typeof value === "string"
}

export function readText(stored: unknown): string | undefined {
    return isText(stored) ? stored : undefined
}

function isSameType<Value>(initial: Value, value: unknown): value is Value {
    return typeof value === typeof initial && Array.isArray(value) === Array.isArray(initial) && value !== null
}
