/*
 * Checks how a stream's type is found from its URL, a given type or the server's response. The
 * detection cases replace `fetch` with a stub that returns or throws a prepared answer, so they
 * need no network.
 */
import { afterEach, expect, test, vi } from "vitest"
import { detectStreamType, isHlsStream, isProgressiveVideoUrl } from "./stream-type"

// The extension also counts in upper case and before a query, but `.m3u8.bak` doesn't match. The
// type "hls" is enough without an extension.
test.each([
    ["https://host/master.M3U8?token=1", "native", true],
    ["https://host/master.m3u8.bak", "native", false],
    ["https://host/stream", "hls", true],
    ["https://host/film.mkv", undefined, false],
])("%s with the type %s is HLS: %s", (url, type, isHls) => {
    expect(isHlsStream(url, type)).toBe(isHls)
})

test("recognizes progressive video files by their extension", () => {
    expect(["a.mp4?x", "a.OGG", "a.mkv"].map(isProgressiveVideoUrl)).toEqual([true, true, false])
})

// Brings back the real `fetch` and `console.warn`, so that one case's stubs don't reach the next.
afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

// A 404 gives "unknown" even with a playlist content type, and a timeout gives the same result
// instead of a rejected promise.
test.each([
    [new Response(null, { headers: { "Content-Type": "application/vnd.apple.mpegurl" } }), "hls"],
    [new Response(null, { headers: { "Content-Type": "application/vnd.apple.mpegurl; charset=utf-8" } }), "unknown"],
    [new Response(null, { status: 404, headers: { "Content-Type": "audio/mpegurl" } }), "unknown"],
    [new DOMException("", "TimeoutError"), "unknown"],
])("the response %s is detected as %s", async (answer, type) => {
    vi.spyOn(console, "warn").mockImplementation(() => {})
    vi.stubGlobal("fetch", async () => {
        if (answer instanceof Response) return answer
        throw answer
    })
    expect(await detectStreamType("https://host/stream")).toBe(type)
})
