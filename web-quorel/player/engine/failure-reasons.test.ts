/*
 * Checks how playback failures turn into messages by replacing the global `fetch` with servers
 * that answer, refuse, fail or time out. The same server is put to both the media error and the
 * HLS error path, since each has its own fallback text.
 */
import { afterEach, expect, test, vi } from "vitest"
import { explainHlsFailure, explainMediaError } from "./failure-reasons"

afterEach(() => vi.unstubAllGlobals())

const FORMAT = { code: 4, message: "" } as MediaError
/**
 * Not a codec failure, so the server gets asked. If that yields nothing, the message is built from
 * "No levels" rather than from `details`.
 */
const UNREADABLE = { type: "networkError", details: "manifestLoadError", fatal: true, error: new Error("No levels") }

// A byte order mark and white space may precede the tag, but other text may not, and a truncated
// tag isn't enough.
test.each([
    ["\uFEFF \n#EXTM3U\n#EXT-X-VERSION:3", true],
    ["RIFF, and then #EXTM3U", false],
    ["#EXT", false],
])("a response that begins with %j is a playlist: %s", async (content, isTried) => {
    const playAsHls = () => {}
    const bytes = new TextEncoder().encode(content)
    const pieces = new ReadableStream({
        start(stream) {
            // One byte per chunk splits both the tag and the three bytes of the byte order mark,
            // so detection can't rely on the first chunk alone.
            for (const byte of bytes) stream.enqueue(Uint8Array.of(byte))
            stream.close()
        },
    })
    vi.stubGlobal("fetch", async () => new Response(pieces))
    expect((await explainMediaError(FORMAT, "/film", playAsHls)) === playAsHls).toBe(isTried)
})

test.each([
    [
        "refuses the stream",
        async () => new Response("", { status: 404, statusText: "Not Found" }),
        /404 Not Found/,
        /404 Not/,
    ],
    ["is unreachable", () => Promise.reject(new TypeError("Failed to fetch")), /can't be reached/, /can't be reached/],
    ["returns the stream", async () => new Response("film"), /format not supported/, /No levels/],
    ["times out", () => Promise.reject(new DOMException("", "TimeoutError")), /format not supported/, /No levels/],
])("explains why playback failed if the server %s", async (_, fetch, ofFile, ofPlaylist) => {
    vi.stubGlobal("fetch", fetch)
    // A timeout counts as no finding, like a successful response, so both explanations fall back
    // to the player's own error.
    expect(await explainMediaError(FORMAT, "/film")).toMatch(ofFile)
    expect(await explainHlsFailure(UNREADABLE as never, "/film")).toMatch(ofPlaylist)
})
