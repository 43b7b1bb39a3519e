/**
 * A message to or from a cast device. It's encoded as a protocol buffer and preceded by its length, a 32-bit big-endian
 * integer.
 */
export interface CastMessage {
    source: string
    destination: string
    namespace: string
    /** Undefined if the payload is binary. */
    payload?: string
}

/** Numbers of the protocol buffer's string fields. */
const FIELDS = { source: 2, destination: 3, namespace: 4, payload: 6 }
const LENGTH_SIZE = 4

export function encodeCastMessage(message: Required<CastMessage>): Buffer {
    const text = (field: number, value: string) => {
        const bytes = Buffer.from(value)
        return Buffer.concat([Buffer.from([(field << 3) | 2, ...encodeNumber(bytes.length)]), bytes])
    }
    const body = Buffer.concat([
        Buffer.from([1 << 3, 0]), // protocol version
        text(FIELDS.source, message.source),
        text(FIELDS.destination, message.destination),
        text(FIELDS.namespace, message.namespace),
        Buffer.from([5 << 3, 0]), // payload type: string
        text(FIELDS.payload, message.payload),
    ])
    const length = Buffer.alloc(LENGTH_SIZE)
    length.writeUInt32BE(body.length)
    return Buffer.concat([length, body])
}

/** Returns the complete messages in the received bytes, and the bytes after them. */
export function readCastMessages(bytes: Buffer): { messages: CastMessage[]; rest: Buffer } {
    const messages: CastMessage[] = []
    let rest = bytes
    while (rest.length >= LENGTH_SIZE) {
        const end = LENGTH_SIZE + rest.readUInt32BE()
        if (rest.length < end) break
        messages.push(decodeBody(rest.subarray(LENGTH_SIZE, end)))
        rest = rest.subarray(end)
    }
    return { messages, rest }
}

function decodeBody(body: Buffer): CastMessage {
    const texts = new Map<number, string>()
    let position = 0
    const readNumber = () => {
        let value = 0
        for (let scale = 1; ; scale *= 128) {
            const byte = body[position++]
            if (byte === undefined) throw new Error("The cast device sent an incomplete message")
            value += (byte & 127) * scale
            if (byte < 128) return value
        }
    }
    while (position < body.length) {
        const key = readNumber()
        const value = readNumber()
        const hasLength = (key & 7) === 2
        if (!hasLength) continue
        texts.set(key >> 3, body.toString("utf8", position, position + value))
        position += value
    }
    return {
        source: texts.get(FIELDS.source) ?? "",
        destination: texts.get(FIELDS.destination) ?? "",
        namespace: texts.get(FIELDS.namespace) ?? "",
        payload: texts.get(FIELDS.payload),
    }
}

const encodeNumber = (value: number): number[] =>
    value < 128 ? [value] : [(value & 127) | 128, ...encodeNumber(Math.floor(value / 128))]
