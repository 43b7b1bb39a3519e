/**
 * The defaults with what was stored laid over them, at every depth. A stored value counts only when its type fits the
 * default; members that the defaults lack are carried along, for a later version that knows them.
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

/** The members of a stored record whose values fit; none of anything else. */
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
