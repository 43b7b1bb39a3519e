/*
 * Checks that the bytes of the same character, U+661F, give the same text in each encoding,
 * without the byte order mark.
 */
import { expect, test } from "vitest"
import { readSubtitleText } from "./subtitle-text"

test.each([
    ["UTF-8", [0xe6, 0x98, 0x9f]],
    ["UTF-8 with a byte order mark", [0xef, 0xbb, 0xbf, 0xe6, 0x98, 0x9f]],
    ["little-endian UTF-16", [0xff, 0xfe, 0x1f, 0x66]],
    ["big-endian UTF-16", [0xfe, 0xff, 0x66, 0x1f]],
])("reads subtitles in %s", async (_, bytes) => {
    expect(await readSubtitleText(new Blob([new Uint8Array(bytes)]))).toBe("星")
})

// An empty file has no two bytes to read a mark from.
test("returns an empty string for an empty file", async () => {
    expect(await readSubtitleText(new Blob([]))).toBe("")
})
