/*
 * Adds local files to what `fetch` can load, answering with a streamed response whose type is
 * derived from the file's extension.
 */
import { createReadStream } from "node:fs"
import { stat } from "node:fs/promises"
import { extname } from "node:path"
import { Readable } from "node:stream"
import { fileURLToPath } from "node:url"

const CONTENT_TYPES: Record<string, string> = {
    ".css": "text/css",
    ".html": "text/html",
    ".ico": "image/x-icon",
    ".jpg": "image/jpeg",
    ".js": "text/javascript",
    ".json": "application/json",
    ".mjs": "text/javascript",
    ".png": "image/png",
    ".svg": "image/svg+xml",
    ".ttf": "font/ttf",
    ".txt": "text/plain",
    ".wasm": "application/wasm",
    ".webmanifest": "application/manifest+json",
    ".webp": "image/webp",
    ".woff": "font/woff",
    ".woff2": "font/woff2",
}

export const net = {
    /** Like the global `fetch`, but also reads `file:` URLs. */
    async fetch(input: string | URL | Request, init?: RequestInit): Promise<Response> {
        const url = input instanceof Request ? input.url : String(input)
        // `init` has no effect on files, which are read from start to end.
        return url.startsWith("file:") ? fetchFile(fileURLToPath(url)) : fetch(input, init)
    },
}

async function fetchFile(file: string) {
    // Runs before the response is created, so that a missing file rejects the promise instead of
    // breaking the body's stream later.
    const { size } = await stat(file)
    // The extension is lowercased for the lookup: `LOGO.PNG` gives `image/png`, while a file
    // without an extension gets the generic binary type.
    return new Response(Readable.toWeb(createReadStream(file)) as ReadableStream, {
        headers: {
            "Content-Type": CONTENT_TYPES[extname(file).toLowerCase()] ?? "application/octet-stream",
            "Content-Length": String(size),
        },
    })
}
