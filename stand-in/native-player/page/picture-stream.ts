import { FRAME_HEADER, type PictureHead } from "../contract"

/**
 * Reads frames, each with its header, until the stream ends. The pixels of a frame are only available until the next
 * one is read.
 */
export async function* readPictures(address: string, signal: AbortSignal) {
    const { ok, body } = await fetch(address, { signal, credentials: "omit" })
    if (!ok || !body) return
    const reader = body.getReader({ mode: "byob" })
    const head = { buffer: new ArrayBuffer(FRAME_HEADER.length * 8) }
    const picture = { buffer: new ArrayBuffer(0) }
    while (await fill(reader, head)) {
        const numbers = new Float64Array(head.buffer)
        const described = Object.fromEntries(FRAME_HEADER.map((name, index) => [name, numbers[index]])) as PictureHead
        const byteLength = described.width * described.height * 4
        if (picture.buffer.byteLength !== byteLength) picture.buffer = new ArrayBuffer(byteLength)
        if (!(await fill(reader, picture))) return
        yield { ...described, pixels: new Uint8Array(picture.buffer) }
    }
}

/** Fills `room.buffer`, and replaces it after each read, because reading detaches the buffer. */
async function fill(reader: ReadableStreamBYOBReader, room: { buffer: ArrayBuffer }) {
    for (let filled = 0; filled < room.buffer.byteLength; ) {
        const { value, done } = await reader.read(new Uint8Array(room.buffer, filled))
        if (done) return false
        filled += value.byteLength
        room.buffer = value.buffer
    }
    return true
}
