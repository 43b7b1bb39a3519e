/*
 * Builds a ZIP archive in memory: local header, name and content, then the directory entry, then
 * the end record. Both headers include the same `facts`, so they can't disagree.
 */
import { crc32 } from "node:zlib"

const LOCAL_FILE = 0x04034b50
const DIRECTORY_ENTRY = 0x02014b50
const DIRECTORY_END = 0x06054b50
const VERSION = 20
/** January 1, 1980, the earliest date that the format supports. */
const DATE = 0x21

/** Returns a ZIP archive that contains one uncompressed file. */
export function storeInArchive(name: string, text: string): Buffer {
    const content = Buffer.from(text)
    const facts = [
        ...shorts(0, 0, 0, DATE),
        ...longs(crc32(content), content.length, content.length),
        ...shorts(name.length, 0),
    ]
    const file = Buffer.concat([bytes(longs(LOCAL_FILE), shorts(VERSION), facts), Buffer.from(name), content])
    const entry = Buffer.concat([
        bytes(longs(DIRECTORY_ENTRY), shorts(VERSION, VERSION), facts, shorts(0, 0, 0), longs(0, 0)),
        Buffer.from(name),
    ])
    const end = bytes(longs(DIRECTORY_END), shorts(0, 0, 1, 1), longs(entry.length, file.length), shorts(0))
    return Buffer.concat([file, entry, end])
}

const bytes = (...parts: number[][]) => Buffer.from(parts.flat())
const shorts = (...values: number[]) => values.flatMap((value) => [value & 255, (value >> 8) & 255])
/**
 * The unsigned shift keeps checksums above 0x7fffffff positive. The lowest byte comes first:
 * 0x04034b50 becomes 50 4b 03 04.
 */
const longs = (...values: number[]) => values.flatMap((value) => shorts(value & 0xffff, value >>> 16))
