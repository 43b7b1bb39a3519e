import type { IncomingMessage, ServerResponse } from "node:http"
import { Readable } from "node:stream"
import { pipeline } from "node:stream/promises"

/** A response body that is generated while it is sent. It supports range requests. */
export class StreamReply {
    constructor(
        readonly size: number,
        readonly read: (from: number, to: number) => Iterable<Uint8Array> | AsyncIterable<Uint8Array>,
        readonly type: string,
    ) {}
}

export async function sendStream(request: IncomingMessage, response: ServerResponse, stream: StreamReply) {
    const range = readRange(request.headers.range, stream.size)
    response.setHeader("Accept-Ranges", "bytes")
    response.setHeader("Content-Type", stream.type)
    // Lets cross-origin isolated pages on other origins load the response.
    response.setHeader("Cross-Origin-Resource-Policy", "cross-origin")
    if (!range) return response.writeHead(416, { "Content-Range": `bytes */${stream.size}` }).end()
    const { start, end } = range
    response.writeHead(request.headers.range ? 206 : 200, {
        "Content-Length": end - start,
        ...(request.headers.range && { "Content-Range": `bytes ${start}-${end - 1}/${stream.size}` }),
    })
    if (request.method === "HEAD") return response.end()
    // Ignore errors, because players close the connection as soon as they have enough data.
    await pipeline(Readable.from(stream.read(start, end)), response).catch(() => {})
}

/**
 * Parses a Range header; `end` is exclusive. Returns undefined if the file contains none of the requested bytes, and
 * the range of the whole file if the header is missing or can't be parsed.
 */
export function readRange(header: string | undefined, size: number): { start: number; end: number } | undefined {
    const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? "") ?? []
    if (!first && !last) return { start: 0, end: size }
    const start = first ? Number(first) : Math.max(0, size - Number(last))
    const end = first && last ? Math.min(Number(last) + 1, size) : size
    return start < end ? { start, end } : undefined
}
