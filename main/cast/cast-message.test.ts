/*
 * Checks the encoder against bytes written out by hand, and the decoder against two messages that
 * arrive in two pieces.
 */
import { expect, test } from "vitest"
import { encodeCastMessage, readCastMessages } from "./cast-message"

const CONNECT = {
    source: "sender-0",
    destination: "receiver-0",
    namespace: "urn:x-cast:com.google.cast.tp.connection",
    payload: '{"type":"CONNECT"}',
}
/** `CONNECT` in the binary format of the cast protocol. */
const CONNECT_BYTES = Buffer.concat([
    Buffer.from([0, 0, 0, 88, 0x08, 0, 0x12, 8]),
    Buffer.from("sender-0"),
    Buffer.from([0x1a, 10]),
    Buffer.from("receiver-0"),
    Buffer.from([0x22, 40]),
    Buffer.from(CONNECT.namespace),
    Buffer.from([0x28, 0, 0x32, 18]),
    Buffer.from(CONNECT.payload),
])

test("encodes a message in the binary format of the cast protocol", () => {
    // The length prefix of 88 covers just the body: 2 + 10 + 12 + 42 + 2 + 20 bytes.
    expect(encodeCastMessage(CONNECT)).toEqual(CONNECT_BYTES)
})

test("decodes messages no matter where the network splits them", () => {
    // The payload has 311 bytes but far fewer characters, so its length must be counted in bytes
    // and takes two bytes to encode.
    const long = { ...CONNECT, payload: JSON.stringify({ text: "字幕".repeat(50) }) }
    const bytes = Buffer.concat([CONNECT_BYTES, encodeCastMessage(long)])
    // Cuts within the first length, after it, within the first body, between the messages, within
    // the second length and before the last byte.
    for (const cut of [1, 4, 50, CONNECT_BYTES.length, CONNECT_BYTES.length + 3, bytes.length - 1]) {
        const first = readCastMessages(bytes.subarray(0, cut))
        const second = readCastMessages(Buffer.concat([first.rest, bytes.subarray(cut)]))
        expect([...first.messages, ...second.messages]).toEqual([CONNECT, long])
        expect(second.rest).toHaveLength(0)
    }
})
