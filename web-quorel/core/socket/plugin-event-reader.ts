import type { PluginDefinedId } from "../records/plugin-defined-id"
import { isRecord } from "../state/stored-values"

/**
 * Converts a value that a plugin has sent to the type that the client uses. Throws or returns a default value if that
 * isn't possible.
 */
export type Reader<Value> = (sent: unknown) => Value

/** For values that can have any type, or that are validated elsewhere. */
export const readAnything: Reader<unknown> = (sent) => sent

export const readNothing: Reader<Record<string, never>> = () => ({})

/** Returns an empty string if the value is neither a string nor a number. */
export const readText: Reader<string> = (sent) =>
    typeof sent === "string" || typeof sent === "number" ? String(sent) : ""

export const readGivenId: Reader<PluginDefinedId> = (sent) => (typeof sent === "number" ? sent : readText(sent))

export const readNumber: Reader<number> = (sent) => Number(sent) || 0

export const readFlag: Reader<boolean> = Boolean

export const readMembers: Reader<Record<string, unknown>> = (sent) => {
    if (!isRecord(sent)) throw new TypeError("Expected an object")
    return sent
}

/** Treats a missing list as empty. */
export function readList<Item>(readItem: Reader<Item>): Reader<Item[]> {
    return (sent) => {
        if (!Array.isArray(sent ?? [])) throw new TypeError("Expected a list")
        return ((sent ?? []) as unknown[]).map(readItem)
    }
}

export function readRecord<Members extends object>(
    readers: {
        [Name in keyof Members]-?: Reader<Members[Name]>
    },
): Reader<Members> {
    return (sent) => {
        const members = readMembers(sent)
        return Object.fromEntries(
            Object.entries<Reader<unknown>>(readers).map(([name, read]) => [name, read(members[name])]),
        ) as Members
    }
}
