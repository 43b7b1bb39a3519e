import type { PluginGivenId } from "../records/plugin-given-id"
import { isRecord } from "../state/stored-values"

/** Gives what a plugin has sent as the client works with it. Throws when it can't be read. */
export type Reader<Value> = (sent: unknown) => Value

/** For what has no form, or is read elsewhere. */
export const readAnything: Reader<unknown> = (sent) => sent

/** For events that say all by their type. */
export const readNothing: Reader<Record<string, never>> = () => ({})

/** Empty without one. */
export const readText: Reader<string> = (sent) =>
    typeof sent === "string" || typeof sent === "number" ? String(sent) : ""

export const readGivenId: Reader<PluginGivenId> = (sent) => (typeof sent === "number" ? sent : readText(sent))

export const readNumber: Reader<number> = (sent) => Number(sent) || 0

export const readFlag: Reader<boolean> = Boolean

export const readMembers: Reader<Record<string, unknown>> = (sent) => {
    if (!isRecord(sent)) throw new TypeError("A record is missing")
    return sent
}

/** Empty without one. */
export function readList<Item>(readItem: Reader<Item>): Reader<Item[]> {
    return (sent) => {
        if (!Array.isArray(sent ?? [])) throw new TypeError("A list is missing")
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
