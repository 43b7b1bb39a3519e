import { decode, struct } from "koffi"
import type { Pointer } from "./libmpv"

/** Numbers by which libmpv identifies the types of values. */
export const FORMAT = { string: 1, flag: 3, integer: 4, double: 5, node: 6, array: 7, map: 8 }
export const NODE_SIZE = 16

const LIST = struct({ length: "int", values: "void *", keys: "void *" })

/** Reads a value, including nested arrays and maps. Returns null if the value is missing or has another type. */
export function readNode(address: Pointer): unknown {
    switch (decode(address + 8n, "int")) {
        case FORMAT.string:
            return decode(address, "str")
        case FORMAT.flag:
            return decode(address, "int") === 1
        case FORMAT.integer:
            return Number(decode(address, "int64"))
        case FORMAT.double:
            return decode(address, "double")
        case FORMAT.array:
            return readList(decode(address, "void *")).map(([, value]) => value)
        case FORMAT.map:
            return Object.fromEntries(readList(decode(address, "void *")))
        default:
            return null
    }
}

function readList(address: Pointer): [string, unknown][] {
    const { length, values, keys }: { length: number; values: Pointer; keys: Pointer | null } = decode(address, LIST)
    return Array.from({ length }, (_, index) => [
        keys ? decode(keys + BigInt(index * 8), "str") : String(index),
        readNode(values + BigInt(index * NODE_SIZE)),
    ])
}
